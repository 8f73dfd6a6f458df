#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// How hard a driver pushes.
struct DriveModeVO {
    int32_t id = 0;
    std::string Name;
    // One factor for each tyre.
    std::vector<float> TireModifier;
    float ReliabilityModifier = 0;
    float FuelModifier = 0;
    float AccelModifier = 0;
    MEMBERS(id, Name, TireModifier, ReliabilityModifier, FuelModifier, AccelModifier)

    int32_t GetId() const { return id; }
};

} // namespace torvane
