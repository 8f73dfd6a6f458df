/*
 * Offers a gift of a livery and its car, or logs a reason and closes at once. FindObstacle decides
 * this when the popup opens and again on confirming. GiveGift then books the livery for zero
 * credits, adds the unlock override for the car, and queues the blueprint cards or starts the
 * purchase show.
 */
#include "garage/screens/liveries/FreeLiveryPopup.h"

#include "analytics/StoreService.h"
#include "cards/rules/BoosterDraws.h"
#include "cards/rules/PackQueue.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "garage/rules/GarageManager.h"
#include "garage/screens/PurchaseShow.h"
#include "player/money/CarLiveries.h"
#include "player/money/EconomyService.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(FreeLiveryPopup)

namespace {

constexpr int32_t kCar = 1008;
constexpr int32_t kLivery = 100804;

// The reason why it isn't for this player; empty when it is.
std::string FindObstacle() {
    const StoreKind store = StoreService::GetStore();
    if (store != StoreKind::Editor && store != StoreKind::Vivaze) return "it is a present of another store";
    const auto car = System<UserService>().Inventory.GetItemById(kCar);
    // The cards have to reach the threshold: if it were 10, a count of 9 would not yet be the car,
    // and 10 would.
    const bool hasCar = car && car->Count() >= car->CardThreshold;
    const bool hasLivery = System<CarLiveries>().GetAvailableCarLivery(kLivery) == CarLiveryUnlockStatus::OWNED;
    // Only both together stand in the way. A player who has the car but not the livery still gets
    // the gift.
    return hasCar && hasLivery ? "livery and car are his already" : "";
}

} // namespace

void FreeLiveryPopup::Init() {
    const std::string obstacle = FindObstacle();
    if (!obstacle.empty()) {
        Log::Information("FreeLiveryPopup closes: " + obstacle);
        return System<PopupController>().ClosePopup();
    }
    confirmButton->SetListener(*this, [] {
        System<PopupController>().ExitPopup();
        // Checked anew, since livery and car may have become his while the popup was open. The
        // popup is left either way.
        if (FindObstacle().empty()) GiveGift();
    });
}

// The blueprints are seen first; then the promised car is brought home.
void FreeLiveryPopup::GiveGift() {
    System<EconomyService>().BuyLivery(kLivery, Currency::Credits(0), true);
    System<GarageManager>().Overrides.AddCarUnlockOverride(kCar, {kLivery});
    const BoosterDraws::Cards blueprints = System<BoosterDraws>().GetVivazePack();
    if (!blueprints.empty()) return System<PackQueue>().AddBoosterToQueue(blueprints, "BLUEPRINT");
    PurchaseShow::StartForPromised(kCar);
}

} // namespace torvane
