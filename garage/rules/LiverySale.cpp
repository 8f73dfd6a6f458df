/*
 * Works out by which one way a livery can be had at this moment, from the player's liveries, the
 * store's goods, the shop's stock and the price list. Both purchases go through Buy, which builds
 * a new LiverySale and holds its price against the one the player saw before any credits are
 * spent. Nothing is kept between calls.
 */
#include "garage/rules/LiverySale.h"

#include "analytics/StoreService.h"
#include "core/content/RacingContent.h"
#include "core/kinds/LiveryId.h"
#include "core/time/GameClock.h"
#include "engine/base/Contains.h"
#include "garage/rules/GarageManager.h"
#include "garage/rules/StoreGoods.h"
#include "player/money/CarLiveries.h"
#include "player/money/EconomyService.h"
#include "shop/rules/ShopCatalogue.h"

namespace torvane {
namespace {

LiveryPurchase Buy(int32_t liveryId, const Currency& seenPrice, bool isCarUnlock) {
    const LiverySale sale(liveryId);
    // The way is checked besides the price: a livery of the store keeps the default price of 0
    // credits, so a seen price of 0 would match it.
    if (!sale.IsForCredits() || sale.price != seenPrice) return LiveryPurchase::PriceHasChanged;
    return System<EconomyService>().BuyLivery(liveryId, seenPrice, isCarUnlock) ? LiveryPurchase::Done
                                                                                : LiveryPurchase::TooExpensive;
}

} // namespace

LiverySale::LiverySale(int32_t liveryId) {
    const ItemLevelingService& rules = System<ItemLevelingService>();
    const DatabaseService& catalogue = System<DatabaseService>();
    const CarLiveryUnlockStatus status = System<CarLiveries>().GetAvailableCarLivery(liveryId);
    isOwned = status == CarLiveryUnlockStatus::OWNED;
    canBeWorn = System<GarageManager>().HasLivery(liveryId);
    // Returns with way None and price 0. The two flags are set above, so what he may wear is known
    // even then.
    if (isOwned || !catalogue.GetItemFromInternalDB(CarOfLivery(liveryId))) return;
    const PriceData usual = rules.LiveryPrices.GetPriceDataOf(liveryId, catalogue);
    if (FindGoods(LiveriesInStore(), liveryId)) way = Way::Store;
    // The store goes first: what it sells has no price in credits, even if the shop offers it
    // today.
    if (way == Way::Store || usual.IsIap()) return;
    const ShopStock& shop = System<ShopCatalogue>().Stock();
    if (Contains(shop.liveryOfferIds, liveryId)) {
        way = Way::DailyOffer;
        discount = shop.liveryDiscountValue;
        // Whole numbers, cut off at the end: 99 at 33 % off is 99 * 67 / 100 = 66.
        price = Currency::Credits(usual.Price * (100 - discount) / 100);
    } else if (rules.LiveryPrices.IsLiveryAvailable(liveryId, System<RacingContent>().cars, Now(),
                                                    StoreService::GetStoreName())) {
        way = Way::Price;
        discount = usual.DiscountPercent();
        price = Currency::Credits(usual.Price);
    } else if (status == CarLiveryUnlockStatus::AVAILABLE_RACEPASS) {
        way = Way::RacePass;
    }
}

std::optional<int32_t> GetFeaturedLivery() {
    const std::optional<int32_t> livery = System<ItemLevelingService>().LiveryPrices.GetFeaturedLivery();
    if (!livery) return std::nullopt;
    const LiverySale sale(*livery);
    // Members may wear them all, so the workshop sells them none.
    return sale.IsForCredits() && !sale.canBeWorn ? livery : std::nullopt;
}

LiveryPurchase BuyLivery(int32_t liveryId, const Currency& seenPrice) { return Buy(liveryId, seenPrice, false); }

LiveryPurchase UnlockCarInLivery(int32_t liveryId, const Currency& seenPrice) {
    GarageManager& garage = System<GarageManager>();
    if (!garage.HasLivery(liveryId)) {
        const LiveryPurchase purchase = Buy(liveryId, seenPrice, true);
        // Leaves before the car is given, so a failed payment brings neither car nor livery.
        if (purchase != LiveryPurchase::Done) return purchase;
    }
    const int32_t car = CarOfLivery(liveryId);
    garage.ObtainCar(car);
    garage.ApplyLivery(car, liveryId);
    return LiveryPurchase::Done;
}

} // namespace torvane
