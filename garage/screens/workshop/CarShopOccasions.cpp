/*
 * Remembers events as flags and works them off in one endless routine, a single occasion per turn
 * on the home stage. The order is fixed: an arrived car, a promised one, jokers, then, only after
 * new cards, cars ready to unlock and last the hint about trades. The listeners just set state and
 * leave the opening of screens to the routine.
 */
#include "garage/screens/workshop/CarShopOccasions.h"

#include "cards/rules/CarToShow.h"
#include "core/events/EventService.h"
#include "engine/base/FindIn.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "garage/screens/PurchaseShow.h"
#include "garage/screens/workshop/WorkshopUI.h"
#include "player/social/TradeWish.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(CarShopOccasions)

void CarShopOccasions::OnStarted() {
    System<EventService>().AddListener(*this, &CarShopOccasions::HearCards);
    System<EventService>().AddListener(*this, &CarShopOccasions::HearHome);
    System<EventService>().AddListener(*this, &CarShopOccasions::HearCar);
    if (!FindSystem<PopupController>()) return;
    System<PopupController>().queuedPopupShown.Add(*this, [this] { m_hasJokersToCheck = true; });
}

void CarShopOccasions::HearCards(const OnPackOpeningClosed& news) {
    m_hasSeenCards = true;
    if (const auto car = ChooseCarToShow(news.blueprintCars)) System<GarageManager>().CarToShow = car->Id();
}

// Until the main tutorial is done the flags keep their values and wait.
bool CarShopOccasions::IsDue() const {
    return (m_hasSeenCards || m_hasJokersToCheck || m_arrived) && System<UserService>().User.IsMainTutorialDone();
}

Routine CarShopOccasions::LeadToCars() {
    while (true) {
        // The hold lives until the end of the pass, so each continue gives the turn back before
        // waiting anew.
        const StageHold turn =
            co_await System<HomeStage>().Wait(HomeStage::Turn::Cars, *this, [this] { return IsDue(); });
        // The home shows the one that he drives, which may be another by now.
        if (const auto car = std::exchange(m_arrived, nullptr); car && car->IsUsed) {
            PurchaseShow::Start(car);
            // The other flags stay set, so cards seen in the meantime get a later turn.
            continue;
        }
        // Both flags are cleared whatever the checks find, or IsDue would hold again at once and
        // the loop would never rest.
        const bool isAfterCards = std::exchange(m_hasSeenCards, false);
        m_hasJokersToCheck = false;
        if (UnlockPromisedCar()) continue;
        if (!CheckForJokerBlueprints() && isAfterCards) CheckBlueprints();
    }
}

bool CarShopOccasions::UnlockPromisedCar() {
    auto& garage = System<GarageManager>();
    const ItemList cars = System<UserService>().Inventory.GetItems(InventoryItem::CAR, Subcategory::DEFAULT, true);
    // A promise counts until the car is purchased, which keeps the show from coming back
    // afterwards.
    const auto* promised = FindWhere(cars, [&](const auto& car) {
        return garage.Overrides.HasCarUnlockOverride(car->Id()) && !garage.IsPurchased(car->Id());
    });
    if (!promised) return false;
    PurchaseShow::StartForPromised((*promised)->Id());
    return true;
}

bool CarShopOccasions::CheckForJokerBlueprints() {
    const WorkshopUI* shop = FindSystem<WorkshopUI>();
    // False in joker mode too, so CheckBlueprints may still run after new cards.
    if (!shop || shop->IsJokerMode()) return false;
    const std::optional<int32_t> category = System<JokerBlueprints>().FindCategory();
    if (!category) return false;
    Log::Information(Format("Joker for gtcategory {0} dropped. Opening carshop.", *category));
    System<BottomPanelController>().OnWorkshopClicked(true);
    return true;
}

void CarShopOccasions::CheckBlueprints() {
    auto& garage = System<GarageManager>();
    const ItemList ready = garage.CarsToUnlock();
    if (ready.empty()) return ExplainTrades();
    // Replaces the choice that HearCards may have made, and is set before the workshop opens.
    garage.CarToShow = ready.front()->Id();
    // The first time the tab explains itself.
    System<BottomPanelController>().OnWorkshopClicked(false);
}

// Once, when he has a spare for the first time.
void CarShopOccasions::ExplainTrades() {
    PopupController& popups = System<PopupController>();
    const bool isBusy = !popups.OpenedPanel().empty() || popups.PopupQueueContainsPanel("CardContentPopup");
    if (isBusy || !System<TradeWish>().CanTradeBlueprint()) return;
    // Asked last, so that the one time isn't spent while he is busy or has nothing to trade.
    if (!System<Settings>().FirstTime("HasSeenTradeInfo")) return;
    System<BottomPanelController>().OnLeaderBoardClicked(LeaderboardType::Friends);
    popups.AddPopupToQueue("TradeExplanationPopup");
    popups.OpenPopupQueue();
}

} // namespace torvane
