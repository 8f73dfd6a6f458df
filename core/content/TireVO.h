#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// One tyre compound.
struct TireVO {
    int32_t _id = 0;
    std::string Name;
    std::string ShortName;
    // The efficiency at the successive wear thresholds, and the metres after which they are reached.
    std::vector<float> Levels;
    std::vector<int32_t> Slope;
    float TirePerf = 0;
    // Added to the wear of the car while it is fitted.
    float ReliabilityImpact = 0;
    // Percent of wear at which the crew calls for a stop.
    std::vector<int32_t> PitStopThreshold;
    MEMBERS(_id, Name, ShortName, Levels, Slope, TirePerf, ReliabilityImpact, PitStopThreshold)

    int32_t GetId() const { return _id; }
};

} // namespace torvane
