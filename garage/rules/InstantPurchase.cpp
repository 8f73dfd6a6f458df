/*
 * Sells a car's missing blueprints for credits and hands the whole car over. The price is their
 * number times a cost that depends on the rarity. BuyInstantly takes payment first and then leaves
 * completing, dressing and equipping the car to the garage manager.
 */
#include "garage/rules/InstantPurchase.h"

#include "analytics/AnalyticsService.h"
#include "cards/items/ItemLevelingService.h"
#include "core/kinds/LiveryId.h"
#include "engine/base/EnumNames.h"
#include "garage/rules/GarageManager.h"
#include "player/money/EconomyService.h"

namespace torvane {

// Spare cards count as none missing: 12 with a threshold of 10 give 0, not -2.
int32_t MissingBlueprints(const Item& car) { return std::max(0, car.CardThreshold - car.Count()); }

Currency InstantPurchasePrice(const Item& car) {
    const auto& costs = System<ItemLevelingService>().BlueprintCost;
    // Three missing at a cost of 50 make 150.
    return Currency::Credits(costs.at(static_cast<size_t>(car.Rarity())) * MissingBlueprints(car));
}

std::shared_ptr<Item> BuyInstantly(const Item& car) {
    const Currency price = InstantPurchasePrice(car);
    // Noted before the purchase, since car may be the very copy that ObtainCar fills.
    const int32_t missing = MissingBlueprints(car);
    // Ownership is checked before paying, so a car that is his already costs nothing.
    if (System<GarageManager>().IsPurchased(car.Id()) || !System<EconomyService>().Pay(price)) return nullptr;
    const auto bought = System<GarageManager>().ObtainCar(car.Id(), LiveryIdOf(car.Id(), 1));
    System<UserService>().RequestSaveUser();
    using enum Attribute;
    System<AnalyticsService>().RecordEvent(TRVGameEvent("car_direct_purchase")
                                               .AddParam("carpurchase_name", bought->DisplayName())
                                               .AddParam("carpurchase_category", bought->GTcategory())
                                               .AddParam("carpurchase_missingblueprint", missing)
                                               .AddParam("carpurchase_price", price.Value)
                                               .AddParam("carpurchase_rarity", std::string(EnumName(bought->Rarity())))
                                               .AddParams({PlayerAttributes, PointsAttributes, CardsAttributes,
                                                           BlueprintsAttributes, TotalCars, UserId, DeviceName}));
    return bought;
}

} // namespace torvane
