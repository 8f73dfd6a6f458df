#pragma once
#include "cards/items/Item.h"

namespace torvane {

// The seats are DriverInventory::kFirstDriver and kSecondDriver.

// None in an empty one.
std::shared_ptr<Item> DriverIn(int32_t seat);
// Puts one of the player's drivers there. Who sat there takes the place that he leaves: the other seat, or at rest.
void AssignDriver(int32_t seat, const std::shared_ptr<Item>& driver);

} // namespace torvane
