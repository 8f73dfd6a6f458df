#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// The kinds of weather that follow each other in a race.
struct WeatherConfigurationVO {
    int32_t Id = 0;
    std::string Name;
    std::vector<int32_t> Sequence;
    MEMBERS(Id, Name, Sequence)

    int32_t GetId() const { return Id; }
};

} // namespace torvane
