#pragma once
#include "cards/items/Item.h"
#include "engine/base/Random.h"

namespace torvane {

// Made-up people to look at as cards. The catalogue doesn't know them, so they can't be given.
namespace DriverGenerator {

std::shared_ptr<Item> GenerateDriver(int32_t id, Random& random);

} // namespace DriverGenerator

namespace ManagerGenerator {

std::shared_ptr<Item> GenerateManager(InventoryItem type, int32_t id, Random& random);

} // namespace ManagerGenerator

} // namespace torvane
