#include "garage/rules/LiverySale.h"

#include "analytics/StoreService.h"
#include "core/content/RacingContent.h"
#include "core/time/GameClock.h"
#include "garage/rules/GarageManager.h"
#include "player/money/CarLiveries.h"
#include "player/money/EconomyService.h"

namespace torvane {

LiverySale::LiverySale(int32_t liveryId) {
    const LiveryPrices& prices = System<ItemLevelingService>().LiveryPrices;
    isOwned = System<CarLiveries>().GetAvailableCarLivery(liveryId) == CarLiveryUnlockStatus::OWNED;
    isForMember = !isOwned && System<UserService>().User.IsVipSubscriptionActive();
    const bool isSold = prices.IsLiveryAvailable(liveryId, System<RacingContent>().cars, System<GameClock>().GetTime(),
                                                 StoreService::GetStoreName());
    isShown = isOwned || isSold;
    if (isOwned || !isSold) return;
    const PriceData data = prices.GetPriceDataOf(liveryId, System<DatabaseService>());
    isLimited = data.IsIap();
    if (isLimited) return;
    price = Currency::Credits(data.Price);
    discount = static_cast<int32_t>(std::lround(data.Discount * 100));
}

LiveryPurchase BuyLivery(int32_t liveryId, const Currency& seenPrice) {
    if (LiverySale(liveryId).price != seenPrice) return LiveryPurchase::PriceHasChanged;
    GarageManager& garage = System<GarageManager>();
    const auto car = System<UserService>().Inventory.GetItemById(LiveryPrices::CarOf(liveryId));
    const bool unlocksCar = car && garage.GetCarUnlockStatus(*car) == CarUnlockStatus::WAITING_UNLOCK;
    if (!System<EconomyService>().BuyLivery(liveryId, seenPrice, unlocksCar)) return LiveryPurchase::NotEnoughCredits;
    if (unlocksCar) garage.ObtainCar(car->Id(), liveryId);
    return LiveryPurchase::Done;
}

} // namespace torvane
