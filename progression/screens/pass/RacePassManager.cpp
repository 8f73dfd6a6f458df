/*
 * Runs the race pass screen: rows of steps, the player's car beside them, the goal ahead and the
 * bank at the end. Events and claims mark it stale, and OnFrame then calls RefreshUi, which
 * rebuilds rows where needed and redraws the rest. A bought step is the exception in its timing:
 * while m_isDriving is set, rows and car keep their old state, and TierPurchaseAnim moves the car
 * before it asks for a refresh.
 */
#include "progression/screens/pass/RacePassManager.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameEventFactory.h"
#include "core/audio/SoundManager.h"
#include "core/content/Season.h"
#include "core/events/EventService.h"
#include "core/locale/AmountText.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "engine/ui/UserInterface.h"
#include "player/time/ActivitiesService.h"
#include "player/time/SeasonMemory.h"
#include "player/time/TimeService.h"
#include "progression/screens/pass/PassOffers.h"
#include "shop/rules/ProductIds.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/widgets/ScrollUtils.h"

namespace torvane {

COMPONENT(RacePassManager)

namespace {

// How high a row is; the car drives it in a second.
constexpr float kRow = 330;

} // namespace

void RacePassManager::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &RacePassManager::HearChange);
    events.AddListener(*this, &RacePassManager::HearWish);
    events.AddListener(*this, &RacePassManager::HearProduct);
    System<RewardClaims>().changed.Add(*this, [this] { m_isStale = true; });
    // A touch stops the glide that StartScroll began, or it would pull against the player's
    // finger.
    scroll->touched.Add(*this, [this](const PointerEvent&) {
        if (m_glide) m_glide->Kill();
    });
}

void RacePassManager::HearWish(const OnRacePassWanted&) {
    auto* tabs = FindSystem<BottomPanelController>();
    // The screen is reached from the HQ panel, so that one is opened first if another is in front.
    if (tabs && System<MainMenuController>().OpenedPanel() != PanelTag::HQ) tabs->OnHqClicked(false);
    Object().SetActive(true);
}

// Whoever has bought the pass sees at once what it has opened.
void RacePassManager::HearProduct(const OnProductGranted& news) {
    // The discount is taken off the id, so a pass bought at a lower price counts like one at the
    // full price.
    const std::string id = ProductIds::WithoutDiscount(news.id);
    if (id == ProductIds::kRacePass || id == ProductIds::kRacePassSubscription) HearWish({});
}

void RacePassManager::OnEnabled() {
    constexpr double kLook = 0.25;
    // He left while the car was on its way.
    if (std::exchange(m_isDriving, false)) playerProgressAnim->Play("RacePassTierOpen");
    // Must follow the reset of m_isDriving above, as RefreshUi would otherwise leave the mark
    // where the broken-off drive began.
    RefreshUi();
    // exchange gives the old value, so the scroll is started on the first opening and not on later
    // ones.
    if (!std::exchange(m_hasLooked, true)) CallLater("look", kLook, [this] { StartScroll(); });
    AnalyticsService& analytics = System<AnalyticsService>();
    analytics.RecordFirstTime("FirstTime_RacePass", "tuto_first_time_racepass");
    analytics.RecordEvent(GameEventFactory::VisitTab("Race_Pass"));
}

void RacePassManager::Close() {
    Object().SetActive(false);
    System<SoundManager>().PlaySoundCancel();
}

void RacePassManager::OnFrame() {
    if (std::exchange(m_isStale, false)) RefreshUi();
}

void RacePassManager::RefreshUi() {
    ShowSeason();
    // A new season can have as many rows as the last, so the count alone doesn't tell that they
    // are outdated.
    if (m_uiSteps.size() != CountRows() || m_shownSeason != System<Season>().id) FillRows();
    // During a drive m_rowsPassed stays at the old row, so a refresh in between neither lights the
    // new row early nor moves the car. RowsReached is limited by the number of rows, so FillRows
    // has to come first.
    if (!m_isDriving) {
        m_rowsPassed = RowsReached();
        playerProgressLimit->position = MarkBehind(m_rowsPassed);
    }
    for (int32_t i = 0; i < std::ssize(m_uiSteps); ++i) m_uiSteps[static_cast<size_t>(i)]->Refresh(i < m_rowsPassed);
    // With every row passed the mark is hidden, and StartScroll then goes to the bank instead.
    playerProgressLimit->Object().SetActive(m_rowsPassed < std::ssize(m_uiSteps));
    ShowGoal();
    UpdateCashBankCapacity();
}

void RacePassManager::ShowSeason() {
    const Season& season = System<Season>();
    const auto load = [](const std::string& path) { return System<Resources>().Find<Picture>(path); };
    seasonHeader->picture = load(season.headerPicture);
    racepassNeckbadgePurchase->picture = load(season.neckBadgePicture);
    seasonName->SetText(System<ActivitiesService>().CurrentSeasonData.LocalizedName());
    countDown->ShowEnd(System<TimeService>().SeasonEnd());
    const bool isActive = System<UserService>().User.IsRacePassActive();
    racePassActive->SetActive(isActive);
    racePassInactive->SetActive(!isActive);
}

// Without a known season there are none.
size_t RacePassManager::CountRows() const {
    return m_pass.PaidSteps().empty() ? 0 : static_cast<size_t>(m_pass.Ladder().length);
}

void RacePassManager::FillRows() {
    const size_t count = CountRows();
    while (m_uiSteps.size() > count) {
        Destroy(m_uiSteps.back()->Object());
        m_uiSteps.pop_back();
    }
    for (size_t i = 0; i < count; ++i) {
        const auto step = static_cast<int32_t>(i);
        if (i == m_uiSteps.size()) {
            SceneObject& row = Copy(*uiStepTemplate, &uiStepsParent->Object());
            // Puts the new row at its own index among the children, so the steps stay in order and
            // the bank after them.
            row.SetSiblingIndex(static_cast<int>(i));
            row.SetName("Step" + std::to_string(i + 1));
            m_uiSteps.emplace_back(row.Get<RacePassStepUi>());
            // Set once for a new row. A row keeps its index when it is filled again, so the
            // captured step stays right. The popup takes the number shown, one more than the
            // index.
            m_uiSteps.back()->road->AddListener(*this, [this, step] { OpenTierPurchasePopup(step + 1); });
        }
        m_uiSteps[i]->SetSteps(step, m_pass.Find(step, true), m_pass.Find(step, false));
    }
    m_shownSeason = System<Season>().id;
}

void RacePassManager::ShowGoal() {
    constexpr float kRoomForSkip = 300;
    constexpr float kEdge = 60;
    const PassLadder& ladder = m_pass.Ladder();
    const int32_t points = System<UserService>().Part<SeasonMemory>().TotalRacePoints;
    const int32_t step = m_pass.CurrentStep();
    // With 100 points to a step, 250 points and step 2, this is 250 - 200 = 50: the text reads 50
    // / 100 and the gauge is half full.
    const int32_t beyond = points - step * ladder.pointsToStep;
    pointsProgressText->SetText(Format("{0} / {1} <sprite name=FLAG>", beyond, ladder.pointsToStep));
    pointsGauge->fillAmount = static_cast<float>(beyond) / static_cast<float>(ladder.pointsToStep);
    // Steps count from 0, so with a length of 50 the last one is 49, and from there on the goal is
    // the bank.
    const bool isInBank = step >= ladder.length - 1;
    const MedalLook next = LookOfStep(ladder, step + 1);
    nextLevelMedal->picture = isInBank ? bankSprite : next.picture;
    // The next step has the index step + 1 and shows a number one higher: at step 4 the goal reads
    // 6.
    nextLevelText->SetText(isInBank ? "" : std::to_string(step + 2));
    nextLevelText->color = next.numberColor;
    skip->Object().SetActive(m_claims.CanSkip());
    // The gauge gives way on the right while the skip button is shown.
    pointsGauge->Object().Parent()->Get<Rectangle>()->margins.right = m_claims.CanSkip() ? kRoomForSkip : kEdge;
    skipPrice->SetText(AmountText(Currency::Credits(PassClaims::kStepPrice)));
    const bool isFull = ladder.IsBankFullAt(points);
    for (const Ref<SceneObject>& object : activateWhenFull) object->SetActive(isFull);
    for (const Ref<SceneObject>& object : deactivateWhenFull) object->SetActive(!isFull);
}

void RacePassManager::UpdateCashBankCapacity() {
    const int32_t steps = m_pass.Ladder().BankStepsAt(System<UserService>().Part<SeasonMemory>().TotalRacePoints);
    const auto write = [](int32_t saved) {
        // Widened before the multiplication, so that the product is formed in 64 bits.
        return LocalizationHelpers::GetNumberFormated(int64_t{saved} * PassLadder::kCashOfBankStep);
    };
    cbGauge->fillAmount = static_cast<float>(steps) / PassLadder::kBankSteps;
    cbCapacity->SetText(Format("{0} / {1} <sprite name=CASH>", write(steps), write(PassLadder::kBankSteps)));
    cbWords->SetKey("RacePass.CashBankWords", PassLadder::kCashOfBankStep);
}

int32_t RacePassManager::RowsReached() const {
    // Step 0 already counts as one row passed. In the bank the result stays at the number of rows,
    // and without rows it is 0.
    return std::min<int32_t>(m_pass.CurrentStep() + 1, static_cast<int32_t>(m_uiSteps.size()));
}

Vector2 RacePassManager::MarkBehind(int32_t rows) const {
    // Measured from the bottom of the column: three rows give the padding plus 990.
    return {0, uiStepsParent->padding.bottom + kRow * static_cast<float>(rows)};
}

// To the player's car, or to the bank that he fills.
void RacePassManager::StartScroll() {
    constexpr float kSeconds = 0.7f;
    // The target's place is read from the layout, so rows just added or moved must be arranged
    // before it.
    System<UserInterface>().ArrangeAll();
    const Rectangle* target = playerProgressLimit->IsActive() ? playerProgressLimit.Get() : bank.Get();
    m_glide = ScrollTo(*scroll, ScrollUtils::GetScrollToTarget(target, *scroll), kSeconds);
    m_glide->SetEase(Ease::InOutQuad);
}

void RacePassManager::OpenPurchaseRacePassPopup() { OfferRacePass(); }

void RacePassManager::OpenNextTierPopup() { OpenTierPurchasePopup(m_pass.CurrentStep() + 2); }

void RacePassManager::OpenTierPurchasePopup(int32_t stepToReach) {
    // stepToReach is the number shown: at step 4 the next index is 5 and its number 6. Clicks on
    // the road of any other row end here.
    if (!m_claims.CanSkip() || stepToReach != m_pass.CurrentStep() + 2) return;
    System<PopupController>().Open("RacePassTierSkip");
    System<AnalyticsService>().RecordEvent(
        GameEventFactory::PurchasePopup("race_pass_tier", Currency::Credits(PassClaims::kStepPrice)));
}

// SkipStep runs first, so the step is bought even if the screen isn't active, and just the drive
// is left out. Afterwards RowsReached counts the new step while m_rowsPassed still holds the old
// row; if both are equal, the car has nowhere to go.
void RacePassManager::ConfirmTierPurchase() {
    // Beyond the last row there is no road.
    if (!m_claims.SkipStep() || !IsActive() || RowsReached() == m_rowsPassed) return;
    // Set before the routine starts, so that a refresh caused by the purchase doesn't put the car
    // at its goal at once.
    m_isDriving = true;
    // A drive still under way is replaced, so two never move the car together.
    StopRoutines("skip");
    StartRoutine(TierPurchaseAnim(), "skip");
}

Routine RacePassManager::TierPurchaseAnim() {
    constexpr float kDrive = 1;
    // He may have looked elsewhere.
    StartScroll();
    playerProgressAnim->Play("RacePassTierClose");
    co_await Seconds(playerProgressAnim->ClipLength("RacePassTierClose"));
    // The goal is worked out after the closing clip, so it follows the points at that moment.
    co_await MoveTo(*playerProgressLimit, MarkBehind(RowsReached()), kDrive);
    playerProgressAnim->Play("RacePassTierOpen");
    System<SoundManager>().PlaySound("PrizeReached", 0.5f);
    m_isDriving = false;
    // With the drive over, the next frame's refresh takes over the new row count and lights the
    // row.
    m_isStale = true;
}

} // namespace torvane
