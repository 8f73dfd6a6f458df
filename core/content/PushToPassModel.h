#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// What a push-to-pass boost does.
struct PushToPassModel {
    std::string Id;
    // Seconds of one boost.
    float Duration = 0;
    int32_t Amount = 0;
    float BasePerformance = 0;
    std::vector<float> PerformanceList;
    float ReliabilityImpact = 0;
    float TireImpact = 0;
    float FuelImpact = 0;
    // How many can follow each other at once.
    int32_t ComboAmount = 0;
    MEMBERS(Id, Duration, Amount, BasePerformance, PerformanceList, ReliabilityImpact, TireImpact, FuelImpact,
            ComboAmount)
};

} // namespace torvane
