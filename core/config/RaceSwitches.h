#pragma once
#include "engine/base/Members.h"

namespace torvane {

// The developers' switches of the simulation.
struct RaceSwitches {
    // Tyres lose grip, and crews call for stops.
    bool EnableDegradation = true;
    // All tyres have the same grip, in percent.
    bool EnableFixedDegradation = false;
    int FixDegradation = 1;
    bool NoFuel = false;
    bool NoReliability = false;
    // Every driver is the best one.
    bool FixDriverStats = false;
    // Cars don't see each other.
    bool NoDetection = false;
    bool NoOffset = false;

    MEMBERS(EnableDegradation, EnableFixedDegradation, FixDegradation, NoDetection, NoOffset, NoFuel, FixDriverStats,
            NoReliability)
};

} // namespace torvane
