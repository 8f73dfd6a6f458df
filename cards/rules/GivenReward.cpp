#include "cards/rules/GivenReward.h"

#include "player/record/UserService.h"

#include <algorithm>

namespace torvane {

Reward GivenReward(const Reward& promised) {
    if (promised.kind != Reward::Kind::Joker) return promised;
    const PlayerInventory& inventory = System<UserService>().Inventory;
    if (!inventory.HasAllCars(promised.id, System<DatabaseService>())) return promised;
    const ItemList cars = inventory.Where([&](const Item& card) {
        return card.ItemType() == InventoryItem::CAR && card.GTcategory() == promised.id && !card.Inactive();
    });
    const auto scarcest =
        std::ranges::min_element(cars, {}, [](const auto& car) { return car->Count() - car->CardThreshold; });
    return scarcest == cars.end() ? promised : Reward::Card((*scarcest)->Id(), promised.count);
}

} // namespace torvane
