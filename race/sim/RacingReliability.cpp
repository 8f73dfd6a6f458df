/*
 * Wears down a car's health over time, eased by the car's own reliability, and marks it as broken
 * when almost nothing is left.
 */
#include "race/sim/RacingReliability.h"

#include <algorithm>

namespace torvane {

namespace {

constexpr float kFull = 100;
// Less than this share, and the car breaks down.
constexpr float kBroken = 0.01f;

} // namespace

RacingReliability::RacingReliability(const RaceRules& rules, const CarVO& car) {
    // The protection of a car with no reliability. With limits of 0.2 and 0.6, a reliability of 50
    // gives 0.4.
    const float least = rules.race.ReliabilityThreshold;
    protection =
        least + (rules.race.ReliabilityCrashMaxRatio - least) * std::clamp(car.Reliability / kFull, 0.0f, 1.0f);
}

void RacingReliability::ComputeCarReliability(const RaceRules& rules, float delta, float modifier, bool isBoosting) {
    // Negative wear heals. At a protection of 0.4, a wear of 10 takes 6 points and one of -10
    // gives back 14.
    const float wear = (modifier + (isBoosting ? rules.pushToPass.ReliabilityImpact : 0)) * delta;
    // A good car loses less and, spared, recovers more.
    currentValue = std::clamp(currentValue - wear * (wear >= 0 ? 1 - protection : 1 + protection), 0.0f, kFull);
    currentAmount = currentValue / kFull;
    // Once set, it holds until RestoreCarFlat, even if the health recovers before.
    carBroken = carBroken || (currentAmount < kBroken && rules.carsBreak);
}

void RacingReliability::RestoreCarFlat(const TuningValues& tuning) {
    carBroken = false;
    currentValue = std::clamp(currentValue + tuning.reliabilityRecovery, 0.0f, kFull);
    currentAmount = currentValue / kFull;
}

} // namespace torvane
