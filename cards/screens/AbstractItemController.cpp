/*
 * Keeps a small view of a card in step with the card and turns taps into events. OnCreated hooks
 * up the buttons and three kinds of card news; a tap first marks the card as seen and then raises
 * an event for others to act on. Whether a card is new is kept in Settings under its id, and the
 * mark on the tile is drawn from there.
 */
#include "cards/screens/AbstractItemController.h"

#include "core/events/EventService.h"
#include "engine/platform/Settings.h"
#include "player/record/UserService.h"
#include "player/social/CardRequestState.h"

namespace torvane {
namespace {

constexpr int kNew = 1;
constexpr int kSeen = 2;

std::string SeenKey(const Item& item) { return "cardSee" + std::to_string(item.Id()); }

} // namespace

void AbstractItemController::OnCreated() {
    const UserService& player = System<UserService>();
    if (!button) button = Object().Get<Button>();
    if (button) button->AddListener(*this, [this] { ClickCard(); });
    if (progressionButton) {
        // Visibility is decided once, here, while IsInSwapMode is read at each tap and may still
        // be set after creation.
        progressionButton->Object().SetActive(player.User.IsMainTutorialDone());
        progressionButton->AddListener(*this, [this] { IsInSwapMode ? OpenBigCard() : ClickCard(); });
    }
    EventService& events = System<EventService>();
    events.AddListener<AbstractItemController, OnCardAdded>(*this, &AbstractItemController::Handle);
    events.AddListener<AbstractItemController, OnCardUpgraded>(*this, &AbstractItemController::Handle);
    events.AddListener<AbstractItemController, OnItemStateChanged>(*this, &AbstractItemController::Handle);
}

bool AbstractItemController::IsClosed() const {
    // A tile without a card is not closed, so a tap on an empty slot still gets through ClickCard.
    return System<CardRequestState>().SelectingCardProcess && m_item &&
           !System<UserService>().Inventory.HasItem(m_item->Id());
}

void AbstractItemController::ClickCard() {
    if (IsClosed()) return;
    UserService& player = System<UserService>();
    if (player.User.TutoState == TutorialState::HQ_ENTER_FACTORY) return;
    if (player.User.TutoState == TutorialState::HQ_OPEN_MARKETER) player.DelayedIncrementTutorialStep(0.05);
    MarkAsSeen();
    EventService::Raise(OnCardClicked{this, IsInSwapMode});
}

void AbstractItemController::OpenBigCard() {
    if (!m_item || IsClosed()) return;
    MarkAsSeen();
    EventService::Raise(OnBigCardWanted{.item = m_item, .tile = this});
}

void AbstractItemController::MarkAsSeen() {
    Settings& settings = System<Settings>();
    // Leaves early for a card already seen, so that repeated taps don't write the settings again.
    if (!m_item || (!m_item->IsNew && settings.GetInt(SeenKey(*m_item)) != kNew)) return;
    m_item->IsNew = false;
    settings.SetInt(SeenKey(*m_item), kSeen);
    settings.Save();
    UpdateNewMark();
}

void AbstractItemController::UpdateNewMark() {
    if (newImage) newImage->SetActive(System<Settings>().GetInt(SeenKey(*m_item)) == kNew);
}

void AbstractItemController::UpdateCardUse() {
    if (itemUsedImage) itemUsedImage->SetActive(m_item->IsUsed && !isSlotItem);
}

void AbstractItemController::ShowRecentlyEquipped() {
    constexpr const char* kEnd = "recentlyEquipped";
    constexpr double kSeconds = 0.7;
    if (!recentlyEquipped) return;
    recentlyEquipped->SetActive(true);
    // Drops the pending end of an earlier show: called again after 0.5 s, the mark goes at 1.2 s
    // and not at 0.7 s.
    CancelCalls(kEnd);
    CallLater(kEnd, kSeconds, [this] { recentlyEquipped->SetActive(false); });
}

void AbstractItemController::ToggleHighlight(bool on) {
    if (spinHighlight) spinHighlight->SetActive(on);
}

void AbstractItemController::Handle(const OnCardAdded& news) {
    // Compared by id, so a view that holds a copy follows too; the handler for OnItemStateChanged
    // asks for the very same object.
    if (m_item && m_item->Id() == news.item->Id()) UpdateInformation();
}

// The level changes under the show of the upgrade.
void AbstractItemController::Handle(const OnCardUpgraded& news) {
    if (!m_item || m_item->Id() != news.item->Id()) return;
    CallLater("upgraded", 0.5, [this] {
        // The view may have lost its card during the half second.
        if (m_item) UpdateInformation();
    });
}

void AbstractItemController::Handle(const OnItemStateChanged& news) {
    if (m_item && m_item == news.item) UpdateCardUse();
}

} // namespace torvane
