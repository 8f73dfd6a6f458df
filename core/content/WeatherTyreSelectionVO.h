#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <vector>

namespace torvane {

// The tyres for a sequence of weathers.
struct WeatherTyreSelectionVO {
    int32_t Id = 0;
    int32_t WeatherConfigID = 0;
    std::vector<int32_t> Tyres;
    MEMBERS(Id, WeatherConfigID, Tyres)

    int32_t GetId() const { return Id; }
};

} // namespace torvane
