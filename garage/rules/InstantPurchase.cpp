#include "garage/rules/InstantPurchase.h"

#include "analytics/AnalyticsService.h"
#include "cards/items/ItemLevelingService.h"
#include "garage/rules/GarageManager.h"
#include "player/money/EconomyService.h"

namespace torvane {

int32_t MissingBlueprints(const Item& car) { return std::max(0, car.CardThreshold - car.Count()); }

Currency InstantPurchasePrice(const Item& car) {
    const auto& costs = System<ItemLevelingService>().BlueprintCost;
    return Currency::Credits(costs.at(static_cast<size_t>(car.Rarity())) * MissingBlueprints(car));
}

std::shared_ptr<Item> BuyInstantly(const Item& car) {
    const Currency price = InstantPurchasePrice(car);
    const int32_t missing = MissingBlueprints(car);
    if (System<GarageManager>().IsPurchased(car.Id()) || !System<EconomyService>().Pay(price)) return nullptr;
    const auto bought = System<GarageManager>().ObtainCar(car.Id(), car.Id() * 100 + 1);
    System<UserService>().RequestSaveUser();
    System<AnalyticsService>().RecordEvent(
        TRVGameEvent("car_direct_purchase")
            .AddParam("cardirectpurchase_name", bought->DisplayName())
            .AddParam("cardirectpurchase_category", bought->GTcategory())
            .AddParam("cardirectpurchase_missing", missing)
            .AddParam("cardirectpurchase_price", price.Value)
            .AddParam("cardirectpurchase_rarity", static_cast<int32_t>(bought->Rarity()))
            .AddParams({Attribute::PlayerAttributes, Attribute::UserId, Attribute::DeviceName}));
    return bought;
}

} // namespace torvane
