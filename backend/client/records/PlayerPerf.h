#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>

namespace torvane {

// How well a player's drivers have done, each from 0 to 100.
struct PlayerPerf {
    std::string PlayerId;
    float TireStrat = 0;
    float Overtaking = 0;
    float DriverPace = 0;
    MEMBERS(PlayerId, TireStrat, Overtaking, DriverPace)
};

} // namespace torvane
