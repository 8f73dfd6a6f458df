#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// One kind of weather, with a factor for each tyre.
struct WeatherVO {
    int32_t Id = 0;
    std::string Name;
    std::vector<float> Grip;
    std::vector<float> Durability;
    MEMBERS(Id, Name, Grip, Durability)

    int32_t GetId() const { return Id; }
};

} // namespace torvane
