/*
 * Finds who sits in a seat and puts another of the player's drivers there by a swap.
 */
#include "hq/rules/AssignDriver.h"

#include "engine/base/FindIn.h"
#include "hq/rules/DriversIntegrity.h"
#include "player/record/UserService.h"

namespace torvane {

std::shared_ptr<Item> DriverIn(int32_t seat) {
    const ItemList drivers = System<UserService>().Inventory.Drivers();
    const auto* found =
        FindWhere(drivers, [seat](const auto& driver) { return driver->IsUsed && driver->Slot == seat; });
    return found ? *found : nullptr;
}

void AssignDriver(int32_t seat, const std::shared_ptr<Item>& driver) {
    UserService& player = System<UserService>();
    const std::shared_ptr<Item> before = DriverIn(seat);
    // Pointers are compared, so a copy with the same id isn't enough. Nothing happens if he
    // already sits there; an empty seat hands null to the swap.
    const bool isOwned = player.Inventory.GetItemById(driver->Id()) == driver;
    if (!isOwned || driver->ItemSubCategory() != Subcategory::DRIVER || driver == before) return;
    player.SwapItemFromSlot(before, driver, seat);
    // He may have left the other seat empty.
    CheckDriversIntegrity();
}

} // namespace torvane
