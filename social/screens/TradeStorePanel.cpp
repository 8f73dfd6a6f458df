/*
 * Lets the player pick a blueprint, either to wish for it himself or to choose what he wants in
 * return from a friend. An event opens the panel in one of these two modes, ShowCars fills the
 * cover flow, and each highlighted card updates the pictures and counts. The button then opens the
 * popup that fits the mode, and that popup gets a way to close the panel.
 */
#include "social/screens/TradeStorePanel.h"

#include "cards/items/InventorySort.h"
#include "core/events/EventService.h"
#include "core/scenes/FaderManager.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/AsWritten.h"
#include "garage/cars/CarResourcesLoader.h"
#include "player/social/TradeMemory.h"
#include "player/social/TradeWish.h"
#include "player/social/TradingService.h"
#include "social/rules/FriendPopups.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(TradeStorePanel)

namespace {

// Within the class the name Open means the member that hears the event, so this one is called with
// its namespace.
void Open(const PopupRequest& popup) { System<PopupController>().Open(popup); }

} // namespace

void TradeStorePanel::OnCreated() {
    System<EventService>().AddListener(*this, &TradeStorePanel::Open);
    System<EventService>().AddListener(*this, &TradeStorePanel::HearBoard);
    coverFlow->highlighted.Add(*this, [this](ItemController& card) { UpdateDisplay(*card.GetItem()); });
}

void TradeStorePanel::Open(const OnTradeStoreWanted& wanted) {
    // A panel that is open keeps its mode and its cards.
    if (IsActive()) return;
    if (System<MainMenuController>().OpenedPanel() != PanelTag::LEADERBOARDS) {
        System<BottomPanelController>().OnLeaderBoardClicked(LeaderboardType::Friends);
    }
    // A friend's id leads to trading with him, and the car is left aside then; without one the
    // player chooses for his own wish.
    wanted.friendId.empty() ? OpenSelection(wanted.car) : OpenTrading(wanted.friendId);
}

void TradeStorePanel::OpenSelection(int32_t car) {
    const TradeStore& wish = System<UserService>().Part<TradeMemory>().TradeStore;
    if (wish.status == TradeStoreStatus::Sold) {
        // The friends' board may have told him already.
        constexpr const char* kAnswer = "TradeRevenuePopup";
        if (System<PopupController>().OpenedPanel() != kAnswer) torvane::Open(kAnswer);
        return;
    }
    // A wish that is already out goes straight to its popup without any choosing. A negative car
    // means that none was named, and the card of the wish is taken.
    if (wish.status == TradeStoreStatus::ForSale) return torvane::Open(TradeStoreWish{car < 0 ? wish.cardId : car});
    // The friends' board leads to some.
    if (!System<TradeWish>().IsHeard()) return;
    m_mode = Mode::Selection;
    title->SetKey("Trade.OfferBlueprintsToTrade");
    storeButtonText->SetKey("Generic.AskBlueprint");
    ShowCars(car);
}

void TradeStorePanel::OpenTrading(const std::string& friendId) {
    const FriendData* wishing = System<TradingService>().FindFriend(friendId);
    // A friend who can't be found leaves the panel closed, with mode and friend unchanged.
    if (!wishing) return;
    m_mode = Mode::Trading;
    m_friend = friendId;
    title->SetKey("Trade.ChooseInReturn", AsWritten(wishing->Name));
    storeButtonText->SetKey("Generic.Trade");
    // No car is wanted here, so the cover flow starts in the middle.
    ShowCars(-1);
}

void TradeStorePanel::ShowCars(int32_t car) {
    ItemList cars = System<TradeWish>().GetTradableBlueprints();
    const bool hasSpares = !System<UserService>().Inventory.GetSurplusBlueprints().empty();
    // Leaving here also protects the middle card below, which needs at least one car. The error
    // depends on whether the player has spare blueprints at all.
    if (cars.empty()) return torvane::Open(TradeError{hasSpares ? "COLLECTED" : "NOT_ENOUGH_BLUEPRINTS"});
    InventorySort(System<UserService>().Inventory).SortItemsByGtAndRarity(cars);
    const auto wanted = FindItem(cars, car);
    SetActive(true);
    // The wanted car is put in front if it can be traded, else the middle one: the third of 5, and
    // the third of 4 as well.
    coverFlow->InitializeCards(cars, wanted ? wanted : cars[cars.size() / 2], true);
    if (System<Settings>().FirstTime("HasSeenTradeStore")) torvane::Open("TradeInfoPopup");
}

void TradeStorePanel::UpdateDisplay(const Item& car) {
    const auto name = "Pictures/Cards/Drawings/ThreeQuarter/" + car.Name();
    blueprintImage->picture = System<Resources>().Find<Picture>(name);
    carImage->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, car.Id());
    currentBlueprint->SetText(std::to_string(car.Count()));
    maxBlueprint->SetText(std::to_string(car.CardThreshold));
}

void TradeStorePanel::AskForBlueprint() {
    const ItemController* card = coverFlow->HighlightedInventoryCard();
    // Nothing is highlighted, so there is nothing to ask for.
    if (!card) return;
    const int32_t car = card->GetItem()->Id();
    // The popup may call this when the panel is gone, so the reference is checked first.
    const auto close = [self = Ref<TradeStorePanel>(this)] {
        if (self) self->Close();
    };
    if (m_mode == Mode::Trading) return torvane::Open(TradeRequest{m_friend, car, close});
    torvane::Open(TradeStoreWish{car, close});
}

void TradeStorePanel::SetActive(bool active) {
    Object().SetActive(active);
    // A scene may have no fader; the panel then changes without the fade.
    if (auto* fader = FindSystem<FaderManager>()) fader->FadeFromBlack(0.5f);
}

} // namespace torvane
