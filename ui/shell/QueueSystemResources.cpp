/*
 * Brings the amounts in the top bar from what was last shown to what the player's record holds. A
 * gain is queued and held back as a waiting amount; each frame shows the record less what waits,
 * so the figure climbs as icons land. A loss skips the queue and counts down at once. The
 * ShowGains routine takes turns on the home's stage, playing queued money first and the two gauges
 * when none is left. Shown amounts live in ShownResources, not in the component, so a new bar can
 * go on from them.
 */
#include "ui/shell/QueueSystemResources.h"

#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "engine/base/Contains.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/FirstLook.h"
#include "engine/ui/Motion.h"
#include "engine/ui/UserInterface.h"
#include "player/progress/LevelUpService.h"
#include "ui/common/CoversHome.h"
#include "ui/common/HomeStage.h"
#include "ui/common/Reach.h"
#include "ui/common/home/HomeEvents.h"
#include "ui/common/home/MainMenuController.h"
#include "ui/common/home/ShownResources.h"

namespace torvane {

COMPONENT(QueueSystemResources)

using enum EResourcesType;

namespace {

// The kinds shown as plain figures. XP and Cups are left out because their shown amounts are read
// back from the gauges.
constexpr std::array kBalances{Soft, Hard, TradeToken};

// Whatever is neither Soft nor Hard comes out as trade tokens, so XP and Cups must be dealt with
// before this is asked, as ActualOf does.
Currency::Type CurrencyOf(EResourcesType type) {
    return type == Soft ? Currency::Type::Cash : type == Hard ? Currency::Type::Credits : Currency::Type::Tradetoken;
}

EResourcesType ResourceOf(Currency::Type type) {
    return type == Currency::Type::Cash ? Soft : type == Currency::Type::Credits ? Hard : TradeToken;
}

// From 0 for a small gain to 1 for a large one.
float SizeOf(EResourcesType type, int32_t amount) {
    // One row for each kind, in the order of Place, with the amounts that count as 0 and as 1. In
    // the first row 50500 gives (50500 - 1000) / 99000 = 0.5, and anything under 1000 is held at
    // 0.
    static constexpr std::array<std::pair<float, float>, 5> kRanges{
        {{1000, 100000}, {300, 8000}, {40, 150}, {10, 40}, {1, 5}}};
    const auto [least, most] = kRanges[Place(type)];
    return std::clamp((static_cast<float>(amount) - least) / (most - least), 0.0f, 1.0f);
}

void PlayLanding(EResourcesType type) {
    struct Sound {
        const char* name;
        float volume;
    };
    // The last row is left empty: its name is null, and that kind lands without a sound.
    static constexpr std::array<Sound, 5> kSounds{
        {{"Cash", 0.25f}, {"Credits", 0.1f}, {"XP", 0.1f}, {"Cups", 0.4f}, {}}};
    const Sound& sound = kSounds[Place(type)];
    if (SoundManager* sounds = FindSystem<SoundManager>(); sounds && sound.name)
        sounds->PlaySound(sound.name, sound.volume);
}

} // namespace

int32_t QueueSystemResources::ActualOf(EResourcesType type) const {
    if (type == XP) return m_player.User.XP;
    return type == Cups ? m_player.User.LeaguePoints() : m_player.User.GetCurrency(CurrencyOf(type));
}

// The amount lies in the shared ShownResources, so even a const method can hand out a reference to
// write through.
int32_t& QueueSystemResources::ShownOf(EResourcesType type) const {
    return System<ShownResources>().amounts[Place(type)];
}

void QueueSystemResources::OnStarted() {
    // Taken before any landing can tint them, since Flash fades back to these colours. There is
    // room for kKinds colours, so ends must not hold more.
    std::ranges::transform(ends, m_endColors.begin(),
                           [](const Ref<Rectangle>& end) { return end->Object().Get<Graphic>()->color; });
    BeginWith(System<ShownResources>().recordNumber != m_player.RecordNumber());
    System<EventService>().AddListener(*this, &QueueSystemResources::HearCurrencyChanged);
    System<UserInterface>().pressed.Add(*this, [this](const SceneObject& button) { m_pressed = &button; });
}

// Drops all queued and waiting gains and works them out afresh from the difference between record
// and bar. With a new record the shown amounts are set to the actual ones first, so no difference
// is left and nothing flies.
void QueueSystemResources::BeginWith(bool isNewRecord) {
    System<ShownResources>().recordNumber = m_player.RecordNumber();
    m_queue.clear();
    m_balances = {};
    m_isTold = {};
    for (const EResourcesType type : {Soft, Hard, XP, Cups, TradeToken}) {
        if (isNewRecord) ShownOf(type) = ActualOf(type);
    }
    xpGauge->FillBarWithoutAnimation(ShownOf(XP));
    lpGauge->FillBarWithoutAnimation(ShownOf(Cups));
    for (const EResourcesType type : kBalances) {
        const int32_t change = ActualOf(type) - ShownOf(type);
        Balance& balance = m_balances[Place(type)];
        // If 500 was shown and the record has 800, 300 waits and the bar still begins at 500. The
        // other way round it counts down from 800.
        if (change > 0) {
            balance.waiting = change;
            m_queue.push_back(type);
        } else if (change < 0) {
            balance.counted = 0;
            balance.countStart = ShownOf(type);
        }
    }
}

void QueueSystemResources::HearCurrencyChanged(const OnCurrencyChanged& news) {
    const EResourcesType type = ResourceOf(news.type);
    Balance& balance = m_balances[Place(type)];
    const int32_t change = news.newAmount - news.oldAmount;
    // A gain that isn't to be shown is not held back, so the figure simply has it on the next
    // frame.
    if (change > 0 && news.isShown) {
        balance.waiting += change;
        // A kind stands in the queue once at most. Further gains add to its waiting amount and fly
        // together with it.
        if (!Contains(m_queue, type)) m_queue.push_back(type);
    } else if (change < 0) {
        balance.counted = 0;
        // Starts from the figure on screen, so a second payment during a countdown goes on from
        // there without a jump.
        balance.countStart = ShownOf(type);
        ShowCost(type, -change);
        // He also sees what he has got for it, before another tap can pay.
        System<FirstLook>().Begin();
    }
}

void QueueSystemResources::OnFrame() {
    // Comes before the balances are shown, or amounts that waited for the old record would be
    // taken off the new one's.
    if (System<ShownResources>().recordNumber != m_player.RecordNumber()) BeginWith(true);
    ShowBalances();
    FollowGauge(XP, *xpGauge);
    FollowGauge(Cups, *lpGauge);
    if (HomeStage::IsScreenOpen()) EndSums({XP, Cups});
    if (CoversHome::IsKeepingGains()) EndSums({Soft, Hard, TradeToken});
    const bool isLevelUp = xpGauge->IsFilling() && xpGauge->IsPassing();
    raycastObstacle->SetActive(isLevelUp);
}

// A screen has other words where they stand.
void QueueSystemResources::EndSums(std::initializer_list<EResourcesType> types) {
    for (const EResourcesType type : types) {
        const SceneObject& plate = *sums[Place(type)]->Object().Parent();
        // Completing the fade runs its end step from ShowSum, which hides the plate and puts it
        // back in its place.
        if (plate.IsSelfActive()) KillTweens(*plate.Get<CanvasGroup>(), Tween::Ending::Complete);
    }
}

// Runs as long as the component is enabled, one show for each pass. The hold on the stage is kept
// in turn until the pass ends, so the wait for icons and sum belongs to the same turn.
Routine QueueSystemResources::ShowGains() {
    while (true) {
        const StageHold turn =
            co_await System<HomeStage>().Wait(HomeStage::Turn::Gains, *this, [this] { return HasGain(); });
        TopPanelController& bar = *Object().Get<TopPanelController>();
        // Asked before StartNextGain, which takes entries out and may leave the queue empty.
        const bool isAboveScreen = !m_queue.empty() && IsCovered();
        if (m_queue.empty()) {
            UpdateGauge(XP, *xpGauge);
            UpdateGauge(Cups, *lpGauge);
        } else {
            bar.RaiseBalances(isAboveScreen);
            StartNextGain();
        }
        // The sum goes before other words come there, of that screen or of what follows. Another gain has its own
        // place.
        co_await Until(
            [this, isAboveScreen] { return !IsMoving() && (!IsSumShown() || (!isAboveScreen && HasGain())); });
        bar.RaiseBalances(false);
    }
}

// Money is seen wherever the balances are; the gauges stay below what lies over the home.
bool QueueSystemResources::HasGain() const {
    const MainMenuController* menu = FindSystem<MainMenuController>();
    // Gains stay queued while any of this holds, and the routine looks again later.
    if (!menu || !menu->IsShown() || !ends[Place(Soft)]->IsActive() || CoversHome::IsKeepingGains()) return false;
    return !m_queue.empty() || ((IsDue(XP, *xpGauge) || IsDue(Cups, *lpGauge)) && !IsCovered());
}

bool QueueSystemResources::IsCovered() const {
    return !IsInReach(*ends[Place(Soft)]->Object().Parent()->Get<Rectangle>());
}

void QueueSystemResources::OnDisabled() {
    Object().Get<TopPanelController>()->RaiseBalances(false);
    if (raycastObstacle) raycastObstacle->SetActive(false);
    // What was in the air counts as landed.
    for (const EResourcesType type : kBalances) {
        // A flight's amount is only the part that hasn't landed, as Land has already taken the
        // rest off waiting. Gains still in the queue keep theirs and can fly when the bar is
        // enabled again.
        m_balances[Place(type)].waiting -= m_flights[Place(type)].amount;
    }
    m_flights = {};
    if (!layer) return;
    // Walks a copy of the list, so that destroying icons can't disturb the loop.
    for (SceneObject* icon : std::vector<SceneObject*>(layer->Object().Children())) {
        if (icon->Name() == "Flying") Destroy(*icon);
    }
}

// The flights also count icons that have yet to set out, so a pause between two of them doesn't
// look like the end.
bool QueueSystemResources::IsMoving() const {
    return xpGauge->IsFilling() || lpGauge->IsFilling() ||
           std::ranges::any_of(m_flights, [](const Flight& flight) { return flight.left > 0; });
}

bool QueueSystemResources::IsSumShown() const {
    return std::ranges::any_of(sums, [](const Ref<Label>& sum) { return sum->IsActive(); });
}

void QueueSystemResources::ShowBalances() {
    constexpr float kCountSeconds = 0.5f;
    for (const EResourcesType type : kBalances) {
        Balance& balance = m_balances[Place(type)];
        // Spending while a gain is still held back can leave less in the record than waits: 200
        // with 300 waiting shows 0, not -100.
        const int32_t target = std::max(0, ActualOf(type) - balance.waiting);
        int32_t& shown = ShownOf(type);
        shown = target;
        if (balance.counted < 0) continue;
        balance.counted += World::Current().clock.FrameTime() / kCountSeconds;
        if (balance.counted >= 1) {
            balance.counted = -1;
        } else {
            // Halfway from 800 to 500 this shows 800 - 150 = 650. The target is read anew each
            // frame, so it may move during the count.
            shown = balance.countStart +
                    static_cast<int32_t>(static_cast<float>(target - balance.countStart) * balance.counted);
        }
    }
}

void QueueSystemResources::StartNextGain() {
    const EResourcesType type = m_queue.front();
    m_queue.pop_front();
    // The place where something was collected serves one gain only; the exchange clears it, and
    // the next begins at the usual start.
    const auto collectedAt = std::exchange(System<ShownResources>().nextGainFrom, std::nullopt);
    m_from = collectedAt.value_or(start->WorldPose().position);
    StartBalanceFlight(type);
    // Credits fly together with the cash before them.
    if (type != Soft || m_queue.empty() || m_queue.front() != Hard) return;
    m_queue.pop_front();
    StartBalanceFlight(Hard);
}

void QueueSystemResources::StartBalanceFlight(EResourcesType type) {
    // Takes all that waits for the kind, including gains that came after it was queued.
    const int32_t amount = m_balances[Place(type)].waiting;
    const float size = SizeOf(type, amount);
    // A size of 0.5 sends 3 trade tokens or 12 icons of another kind; the most are 5 and 20.
    const int32_t count = static_cast<int32_t>(type == TradeToken ? 1 + 4 * size : 4 + 16 * size);
    m_flights[Place(type)] = {count, amount};
    ShowSum(type, amount);
    // A large gain sends its icons faster.
    StartRoutine(
        Fly(type, count, std::lerp(0.12f, 0.05f, size), std::lerp(0.6f, 0.7f, size), [this, type] { Land(type); }));
}

void QueueSystemResources::Land(EResourcesType type) {
    Flight& flight = m_flights[Place(type)];
    // The last one brings what the others have left.
    const int32_t share = flight.amount / flight.left;
    flight.amount -= share;
    --flight.left;
    m_balances[Place(type)].waiting -= share;
}

void QueueSystemResources::FollowGauge(EResourcesType type, const HQGauge& gauge) {
    ShownOf(type) = gauge.Value();
    bool& isTold = m_isTold[Place(type)];
    // New points in the record make the two differ, which takes the mark away and makes the gauge
    // due again.
    isTold = isTold && gauge.Value() == ActualOf(type);
}

// A gain takes two turns: the first starts the run and leaves the mark unset, the next finds the
// gauge at its amount and raises OnGaugeFilled. So listeners hear of it after the run. A gauge
// above the record is set back without a run.
void QueueSystemResources::UpdateGauge(EResourcesType type, HQGauge& gauge) {
    if (!IsDue(type, gauge)) return;
    const int32_t actual = ActualOf(type);
    if (gauge.Value() < actual) return StartGaugeRun(type, gauge);
    gauge.FillBarWithoutAnimation(actual);
    m_isTold[Place(type)] = true;
    EventService::Raise(OnGaugeFilled{type});
}

void QueueSystemResources::StartGaugeRun(EResourcesType type, HQGauge& gauge) {
    constexpr int32_t kStars = 5;
    constexpr float kRunSeconds = 1.2f;
    // The amount is 0 because these stars carry nothing; the flight only counts them, and the
    // gauge itself brings the points.
    m_flights[Place(type)] = {kStars, 0};
    m_from = start->WorldPose().position;
    ShowSum(type, ActualOf(type) - ShownOf(type));
    // The bar begins with the first one that lands.
    StartRoutine(Fly(type, kStars, 0.08f, 0.5f, [this, type, &gauge] {
        // Only the first landing still finds all 5 left, so the run starts once.
        if (m_flights[Place(type)].left-- == kStars) gauge.StartAnim(ShownOf(type), ActualOf(type), kRunSeconds);
    }));
}

Routine QueueSystemResources::Fly(EResourcesType type, int32_t count, float pause, float seconds,
                                  std::function<void()> landed) {
    constexpr float kAppearSeconds = 0.5f;
    for (; count > 0; --count) {
        co_await Seconds(pause);
        SceneObject& icon = Copy(*icons[Place(type)], &layer->Object());
        // OnDisabled finds the icons to clear away by this name.
        icon.SetName("Flying");
        RebuildLayout(icon);
        // Read at each launch, so m_from must stay the same until the last icon is out. ShowGains
        // sees to that by waiting for IsMoving to end.
        icon.SetWorldPosition(m_from);
        icon.SetLocalScale({0, 0, 1});
        ScaleTo(icon, {1, 1, 1}, kAppearSeconds).SetEase(Ease::OutBack);
        // The count runs on from gain to gain, so paths are used in turn. There must be at least
        // one, or the remainder divides by zero.
        const Vector3 middle = paths[m_nextPath++ % paths.size()]->WorldPose().position;
        const Ref<Rectangle> end = ends[Place(type)];
        MoveAlong(icon, {middle, end->Object().WorldPose().position}, seconds)
            .SetEase(Ease::InOutSine)
            .OnComplete([this, &icon, end, type, landed] {
                Destroy(icon);
                PlayLanding(type);
                // Ends the punch of the icon before at its resting scale, or quick landings would
                // build on a swollen one.
                KillTweens(end->Object(), Tween::Ending::Complete);
                PunchScale(end->Object(), {0.3f, 0.3f, 0}, 0.25f, 1);
                Flash(type);
                landed();
            });
    }
}

void QueueSystemResources::Flash(EResourcesType type) {
    constexpr float kSeconds = 0.5f;
    Graphic& end = *ends[Place(type)]->Object().Get<Graphic>();
    // A flash cut short may leave a mixed colour, but the new one ends at the colour saved at the
    // start, not at the one found here.
    KillTweens(end);
    Sequence(end).Append(ColorTo(end, {1, 1, 1, 1}, kSeconds)).Append(ColorTo(end, m_endColors[Place(type)], kSeconds));
}

void QueueSystemResources::ShowSum(EResourcesType type, int32_t amount) {
    constexpr float kRise = 6;
    constexpr float kSeconds = 1.6f;
    Label& sum = *sums[Place(type)];
    SceneObject& plate = *sum.Object().Parent();
    auto& group = *plate.Get<CanvasGroup>();
    auto& place = *plate.Get<Rectangle>();
    // An earlier sum has to finish before the resting place is read, or the plate would climb by
    // up to 6 with each gain.
    KillTweens(group, Tween::Ending::Complete);
    KillTweens(place, Tween::Ending::Complete);
    const Vector2 rest = place.position;
    const std::string_view sign = type == XP ? " <sprite name=XP>" : type == Cups ? " <sprite name=CUPS>" : "";
    sum.SetText(Format("+ {0}{1}", amount, sign));
    plate.SetActive(true);
    plate.SetLocalScale({0, 0, 1});
    ScaleTo(plate, {1, 1, 1}, 0.2f).SetEase(Ease::OutBack);
    MoveTo(place, rest + Vector2{0, kRise}, kSeconds);
    group.alpha = 1;
    FadeTo(group, 0, kSeconds).SetEase(Ease::InCubic).OnComplete([&plate, &place, rest] {
        plate.SetActive(false);
        // The rise lasts as long as the fade; it is stopped first so that it can't move the plate
        // after it has been put back.
        KillTweens(place);
        place.position = rest;
    });
}

void QueueSystemResources::ShowCost(EResourcesType type, int32_t amount) {
    constexpr float kSeconds = 2;
    if (!IsActive()) return;
    SceneObject& shown = Copy(*cost, &layer->Object());
    auto& place = *shown.Get<Rectangle>();
    auto& text = *shown.Get<Label>();
    // Where the player has paid.
    place.position = layer->ToLocal(World::Current().input.PointerPosition());
    const Currency price(amount, CurrencyOf(type));
    const std::string icon(type == Soft ? "WHITECASH" : price.TextIconId());
    text.SetText(Format("-{0} <sprite name={1}>", amount, icon));
    MoveTo(place, place.position + Vector2{0, 100}, kSeconds);
    FadeTo(text, 0, kSeconds).OnComplete([&shown] { Destroy(shown); });
    StartRoutine(EndWithButton(shown));
}

// What lies behind a closed popup has cost nothing.
Routine QueueSystemResources::EndWithButton(Ref<SceneObject> shown) const {
    // Kept from the start, since m_pressed changes with the next tap. The label goes when this
    // button is no longer active, or at once if there was none; if the fade has destroyed it
    // first, nothing is left to do.
    const Ref<const SceneObject> button = m_pressed;
    co_await Until([=] { return !shown || !button || !button->IsActive(); });
    if (shown) Destroy(*shown);
}

} // namespace torvane
