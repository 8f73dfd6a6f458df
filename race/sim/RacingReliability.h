#pragma once
#include "core/content/CarVO.h"
#include "race/sim/RaceRules.h"

namespace torvane {

// What is left of a car's health.
struct RacingReliability {
    // The share, and the same in points of 100.
    float currentAmount = 1;
    float currentValue = 100;
    // The share of its wear that the car's own reliability saves.
    float protection = 0;
    bool carBroken = false;

    RacingReliability() = default;
    RacingReliability(const RaceRules& rules, const CarVO& car);

    // `modifier` is the wear in points per second.
    void ComputeCarReliability(const RaceRules& rules, float delta, float modifier, bool isBoosting);
    // What a pit stop gives back.
    void RestoreCarFlat(const TuningValues& tuning);
};

} // namespace torvane
