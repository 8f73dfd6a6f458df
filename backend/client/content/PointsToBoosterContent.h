#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

struct PointsToBoosterValue {
    std::string type;
    int32_t value = 0;
    MEMBERS(type, value)
};

// The quest points at which boosters are given.
struct PointsToBoosterContent {
    std::string Name;
    std::vector<PointsToBoosterValue> data;
    MEMBERS(Name, data)

    static constexpr const char* kContentType = "questsConstants.PointsToBooster";
};

} // namespace torvane
