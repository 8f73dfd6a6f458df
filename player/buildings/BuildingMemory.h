#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace torvane {

// What the player's document keeps of his buildings. `BuildingLevels` reads and writes it.
struct BuildingMemory {
    // By the place of the building's type.
    std::vector<int32_t> BuildingLevels;
    // By its name.
    std::map<std::string, std::vector<int32_t>> BuildingSlots;
    MEMBERS(BuildingLevels, BuildingSlots)
};

} // namespace torvane
