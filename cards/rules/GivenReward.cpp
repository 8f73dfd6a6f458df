/*
 * Swaps a promised joker for a car card once the player has all cars of its category; other
 * rewards pass unchanged.
 */
#include "cards/rules/GivenReward.h"

#include "core/time/GameClock.h"
#include "player/record/UserService.h"

namespace torvane {

Reward GivenReward(const Reward& promised) {
    if (promised.kind != Reward::Kind::Joker) return promised;
    const PlayerInventory& inventory = System<UserService>().Inventory;
    if (!inventory.HasAllCars(promised.id, System<DatabaseService>())) return promised;
    const ItemList cars = inventory.Where([&](const Item& card) {
        return card.ItemType() == InventoryItem::CAR && card.GTcategory() == promised.id && !card.Inactive();
    });
    // Also keeps the remainder below from dividing by zero.
    if (cars.empty()) return promised;
    const auto day = static_cast<size_t>(Today().time_since_epoch().count());
    // The day picks the car, the same until midnight: with 3 cars, day 20000 leaves 2, the third.
    return Reward::Card(cars[day % cars.size()]->Id(), promised.count);
}

} // namespace torvane
