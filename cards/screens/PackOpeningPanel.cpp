/*
 * Plays the queued card wins one after another while the rest of the game is hidden. Play runs
 * Show for the first entry until the queue is empty, and Show leads it through tearing the pack,
 * flipping its cards, explaining a joker and the final grid. These steps wait for m_isTapped,
 * which a click or the back key sets. The flipped cards collect in m_cards, and the grid takes
 * them over from there. CloseRewards brings the game back and reports the blueprints found.
 */
#include "cards/screens/PackOpeningPanel.h"

#include "cards/items/InventorySort.h"
#include "cards/rules/PackEvents.h"
#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "core/scenes/SceneEvents.h"
#include "engine/base/Contains.h"
#include "engine/base/FindIn.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "engine/ui/Motion.h"
#include "engine/ui/UserInterface.h"
#include "player/cards/GarageMemory.h"
#include "player/record/KnownCard.h"
#include "ui/common/BackKey.h"
#include "ui/common/Pictures.h"
#include "ui/common/home/HomeEvents.h"

namespace torvane {

COMPONENT(PackOpeningPanel)

namespace {

constexpr double kPauseAfterFlip = 0.3;
constexpr double kPauseAfterLastFlip = 1;
// Both the time in which the grid scrolls up and the time for which it ignores taps.
constexpr float kPauseAfterGrid = 1;

// How much of the content lies below the part that is in view.
float UnitsBelow(const ScrollView& scroll) {
    const float hidden = scroll.content->ActualSize().y - scroll.Object().Get<Rectangle>()->ActualSize().y;
    // The position is 1 at the upper end and 0 at the lower one. With content of 1000 in a view of
    // 600, 400 units lie below at the top and none at the bottom.
    return hidden * scroll.NormalizedPosition().y;
}

} // namespace

void PackOpeningPanel::OnStarted() {
    // An entry added during the grid ends the wait there.
    m_queue.added.Add(*this, [this] { m_hasNewEntry = true; });
    HideOthers();
    StartRoutine(Play());
}

void PackOpeningPanel::OnFrame() {
    // Repeated each frame for cameras and canvases that turn up after the start.
    HideOthers();
    if (System<BackKey>().Take()) m_isTapped = true;
}

void PackOpeningPanel::HideOthers() {
    const auto turnOff = [this](auto* component) {
        component->SetEnabled(false);
        // Remembers what was turned off here, so that ShowOthers doesn't wake what was off before.
        m_others.emplace_back(*component);
    };
    // Walks over a copy, so that turning a camera off can't disturb the walk. A camera with a
    // target of its own stays on.
    for (Camera* camera : std::vector<Camera*>(ActiveList<Camera>::Current())) {
        if (rewardCamera != camera && !camera->target) turnOff(camera);
    }
    for (Canvas* other : std::vector<Canvas*>(System<UserInterface>().Canvases())) {
        // Canvases of the same or a higher order stay, such as one that opens above this panel.
        if (other->ShownOrder() < canvas->order) turnOff(other);
    }
}

void PackOpeningPanel::ShowOthers() {
    for (const Ref<Component>& other : m_others) {
        // Some may have been destroyed in the meantime.
        if (other) other->SetEnabled(true);
    }
    m_others.clear();
}

bool PackOpeningPanel::OnPointerClick(const PointerEvent&) {
    m_isTapped = true;
    return true;
}

Wait PackOpeningPanel::Tapped() {
    // A tap from before the wait, for example during a pause, doesn't count.
    m_isTapped = false;
    return Until([this] { return m_isTapped; });
}

// Show takes the entry from the queue itself; if it didn't, the same one would play forever.
// Entries added meanwhile are played by this loop too.
Routine PackOpeningPanel::Play() {
    while (!m_queue.IsEmpty()) co_await Show(m_queue.First());
    CloseRewards();
}

// Takes its own copy, since the queue can change while the routine is suspended.
Routine PackOpeningPanel::Show(NewCards news) {
    Clear();
    const Stack cards = StackCards(news);
    // The pack comes before its cards.
    CardsPack::IsTextureReady(news.textureName);
    for (const StackedCard& card : cards) CardFace::Prepare(*card.item);
    // Cards that came without a pack go straight to the flipping.
    if (!news.textureName.empty() && !cards.empty()) co_await TearPack(news.textureName, cards);
    co_await FlipCards(cards);
    // Leaves the queue only after its last card, so if the panel goes away midway, the entry is
    // still there.
    m_queue.Take();
    const auto* joker = FindIn(cards, InventoryItem::JOKER, [](const auto& card) { return card.item->ItemType(); });
    if (joker) co_await ExplainJoker(*joker->item);
    // Who came for a single card has just seen it as large as it gets.
    if (!cards.empty() && m_flipCount > 1) co_await SplitCards();
}

void PackOpeningPanel::Clear() {
    for (const Ref<CardAnimController>& card : m_cards) {
        if (card) Destroy(card->Object());
    }
    m_cards.clear();
    for (const Ref<SceneObject>& object : {packHint, gridHint, gridMore, mouth}) object->SetActive(false);
    for (const Ref<CanvasGroup>& group : {grid, jokerParent}) group->Object().SetActive(false);
    ClearTable();
}

void PackOpeningPanel::ClearTable() {
    pack->Object().SetActive(false);
    stack->SetActive(false);
    light->Hide();
}

// After the first lessons the best come last. The game may have changed since he got them: what it no longer has is
// left out.
PackOpeningPanel::Stack PackOpeningPanel::StackCards(const NewCards& news) const {
    ItemList items;
    // An id stands here once for each copy: 7, 7, 9 gives two entries, 7 with a count of 2 and 9
    // with a count of 1.
    for (const int32_t id : news.itemIds) {
        if (FindItem(items, id)) continue;
        if (const auto item = FindKnownCard(id)) items.push_back(item);
    }
    if (m_lessons.AreOver()) {
        // The rarest card goes to the front. FlipCards works from the back, so it turns up last,
        // and TearPack lets the light announce the front one.
        InventorySort(m_player.Inventory).SortItemsBy(items, InventorySortOptions::RARITY);
    }
    Stack cards;
    for (const auto& item : items) {
        cards.push_back({item, static_cast<int32_t>(std::ranges::count(news.itemIds, item->Id())),
                         Contains(news.newlyUnlockedCards, item->Id())});
    }
    return cards;
}

// One lamp behind the pack tells what the best card in it is worth.
Routine PackOpeningPanel::TearPack(const std::string& look, const Stack& cards) {
    constexpr double kTear = 0.55;
    constexpr double kBurst = 0.9;
    co_await Until([&look] { return CardsPack::IsTextureReady(look); });
    // Reset before the pack is switched on, or the wait below could end at once on the flag of the
    // pack before.
    pack->FinishBoosterAnimStart = false;
    pack->SwapTexture(look);
    packName->SetText(BoosterName(look));
    pack->Object().SetActive(true);
    light->Announce(*cards.front().item);
    co_await Until([this] { return pack->FinishBoosterAnimStart; });
    packHint->SetActive(true);
    co_await Tapped();
    m_lessons.NoteTorn();
    packHint->SetActive(false);
    pack->StartOpenAnimation();
    mouth->SetActive(true);
    // Runs beside the routine, which goes on after 0.55 seconds, so the first card appears while
    // the mouth is still open.
    CallLater("mouth", kBurst, [this] { mouth->SetActive(false); });
    co_await Seconds(kTear);
}

Routine PackOpeningPanel::FlipCards(const Stack& cards) {
    stack->SetActive(true);
    // The index is also the number of cards still to come after this one: three cards run through
    // 2, 1 and 0.
    for (size_t remaining = cards.size(); remaining-- > 0;) {
        // He needn't wait until it has turned.
        StartRoutine(FlipCard(cards[remaining], remaining));
        co_await Seconds(remaining == 0 ? kPauseAfterLastFlip : kPauseAfterFlip);
        do {
            co_await Tapped();
        } while (remaining > 0 && !m_lessons.MayFlip());
    }
}

Routine PackOpeningPanel::FlipCard(const StackedCard& next, size_t remaining) {
    // Clear doesn't reset it, so it counts across entries: a single card that follows another one
    // does get the grid.
    ++m_flipCount;
    // The player may tap before the previous card is done. It is finished here, while it is still
    // the last in the list.
    if (!m_cards.empty()) m_cards.back()->FinishAnimCard();
    light->Hide();
    if (pack->Object().IsActive()) pack->StartTouchAnim();
    CardAnimController& card = MakeCard(next, arrival->Object());
    m_cards.emplace_back(card);
    ShowRemaining(remaining);
    NoteBlueprint(next.item);
    m_lessons.NoteFlip();
    System<SoundManager>().PlaySound("Slice", 0.03f);
    // The light tells before the face does.
    light->Announce(*next.item);
    const Rectangle& from = *stack->Get<Rectangle>();
    // The card starts from the middle of the stack, expressed in the space of the place where it
    // lands.
    co_await card.FlipTowards(arrival->ToLocal(from.ScreenRect().Center()));
    light->Burst(*next.item);
    // The count waits for the turn, as nobody could read it on the card's back.
    card.Card().CountUp();
}

CardAnimController& PackOpeningPanel::MakeCard(const StackedCard& stacked, SceneObject& parent) const {
    auto& made = *Copy(*card3dTemplate, &parent).Get<CardAnimController>();
    // The item goes first, since SetCount works with it. IsNewlyUnlocked is read when the count
    // ends, so it must be set before CountUp.
    made.Card().SetItem(stacked.item);
    made.Card().SetCount(stacked.count);
    made.Card().IsNewlyUnlocked = stacked.isNew;
    return made;
}

void PackOpeningPanel::ShowRemaining(size_t count) {
    // With 2 remaining, the first two of the stack are visible. When more remain than the stack
    // has pictures, all of them show and the number tells the rest.
    for (size_t i = 0; i < stackedCards.size(); ++i) stackedCards[i]->SetActive(i < count);
    remainingParent->SetActive(count > 0);
    remainingCardCount->SetText(std::to_string(count));
}

void PackOpeningPanel::NoteBlueprint(const std::shared_ptr<Item>& card) {
    const std::vector<int32_t>& owned = m_player.Part<GarageMemory>().PurchasedCars;
    // Collects cars that the player doesn't own yet, each once, for the event that CloseRewards
    // raises.
    if (card->ItemType() != InventoryItem::CAR || Contains(owned, card->Id())) return;
    if (!FindItem(m_blueprintCars, card->Id())) m_blueprintCars.push_back(card);
}

Routine PackOpeningPanel::ExplainJoker(const Item& joker) {
    constexpr float kFade = 0.25f;
    // Asked before anything is hidden, so a player who is past this sees no change.
    if (!System<Settings>().FirstTime("JokerExplained")) co_return;
    ClearTable();
    // Hidden, not destroyed, because SplitCards still takes them from m_cards.
    for (const Ref<CardAnimController>& card : m_cards) card->Object().SetActive(false);

    const auto item = System<DatabaseService>().GetItemFromDB(joker.Id());
    light->Announce(*item);
    // An example without a win behind it: one copy, not new, and no count is started.
    CardAnimController& card = MakeCard({item, 1, false}, jokerPlace->Object());
    jokerExplanation->SetKey("JokerBlueprint.Explanation",
                             System<Texts>().Get("CarCategory." + std::to_string(joker.GTcategory())));
    jokerParent->Object().SetActive(true);
    jokerParent->alpha = 0;
    card.Appear(0);
    co_await FadeTo(*jokerParent, 1, kFade);
    co_await Tapped();
    co_await FadeTo(*jokerParent, 0, kFade);
    jokerParent->Object().SetActive(false);
    // It was never added to m_cards, so Clear wouldn't remove it.
    Destroy(card.Object());
}

Routine PackOpeningPanel::SplitCards() {
    constexpr float kBetween = 0.05f;
    // Many follow each other faster: so none comes late.
    constexpr float kUntilLast = 0.4f;
    // Less of a card than this is no reason to scroll.
    constexpr float kNoticeable = 60;
    ClearTable();
    grid->Object().SetActive(true);
    grid->alpha = 0;
    FadeTo(*grid, 1, 0.2f);
    // Up from the lower end, so that he knows of those for which the screen has no room.
    scroll->SetNormalizedPosition({0, 0});
    Tween(*this, kPauseAfterGrid, [this](float way) { scroll->SetVerticalPosition(way); }).SetEase(Ease::InOutCubic);
    // Five cards follow each other by 0.05 seconds. Twenty would need 0.95 in all, so they get
    // 0.02 each and the last one starts after 0.38.
    const float between = std::min(kBetween, kUntilLast / static_cast<float>(m_cards.size()));
    // The card flipped last appears first, without delay, and the one flipped first comes at the
    // end.
    for (size_t i = m_cards.size(); i-- > 0;) {
        CardAnimController& card = *m_cards[i];
        card.Object().SetParent(&scroll->content->Object(), SceneObject::Keeping::LocalPose);
        card.Card().ShowProgressBarForItem();
        card.Appear(between * static_cast<float>(m_cards.size() - 1 - i));
    }
    // While more entries wait, this grid isn't the last one.
    if (m_queue.IsEmpty()) m_lessons.NoteAllShown();
    // Entries that are already queued wait for a tap; one added from here on ends the grid by
    // itself.
    m_hasNewEntry = false;
    m_isTapped = false;
    const double listensFrom = World::Current().clock.Time() + kPauseAfterGrid;
    // What comes now is shown at once.
    co_await Until([this, listensFrom] {
        const bool listens = World::Current().clock.Time() >= listensFrom;
        gridHint->SetActive(listens);
        gridMore->SetActive(listens && UnitsBelow(*scroll) > kNoticeable);
        // Drops taps made while the grid still scrolls. A new entry ends the wait even then.
        if (!listens) m_isTapped = false;
        return m_isTapped || m_hasNewEntry;
    });
}

void PackOpeningPanel::CloseRewards() {
    m_lessons.Close();
    // Done before the events, so that their listeners find the cameras and canvases switched on
    // again.
    ShowOthers();
    hold.reset();
    Destroy(Object());
    EventService::Raise(OnPackOpeningClosed{m_blueprintCars});
    EventService::Raise(UpdateBuildingBillboards{});
    // In this step of the tutorial, closing the panel also counts as a tap on a building.
    if (m_player.User.TutoState == TutorialState::HQ_PRESENTATION) EventService::Raise(OnBuildingTapped{});
}

} // namespace torvane
