#pragma once
#include "core/kinds/BuildingType.h"

#include <cstddef>

namespace torvane {

// Opens one of a building's slots for good. False, and nothing taken, when it is open already or the player can't pay
// it.
bool BuySlot(BuildingType building, size_t slot);

} // namespace torvane
