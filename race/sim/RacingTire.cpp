/*
 * Turns the metres a car drives into tyre wear, and the wear into the share of its acceleration
 * that is left. Fitting a compound sets its life and its wear thresholds, which the wear
 * calculation reads, so a tyre has to be selected before it is driven. What one calculation stores
 * is the starting point of the next.
 */
#include "race/sim/RacingTire.h"

#include <algorithm>

namespace torvane {

void RacingTire::SelectTire(const RaceRules& rules, TireType type, int lap) {
    const TireVO& tire = rules.Of(type);
    Type = type;
    tireDegradation = tireEfficiency = tireTrueEfficiency = 1;
    equippedLap = lap;
    lifeTimeMeter = static_cast<float>(tire.Slope.back());
    // Turns metres into the condition left at that distance: with a life of 10,000 a slope of
    // 4,000 gives 0.6.
    for (size_t i = 0; i < degradationThreshold.size(); ++i) {
        degradationThreshold[i] = 1 - static_cast<float>(tire.Slope[i]) / lifeTimeMeter;
    }
}

void RacingTire::SetDriverTyreManagement(const TuningValues& tuning, float cardStat) {
    driverTyreManagement =
        ValueForStat(cardStat, tuning.maxStat, tuning.baseTyreWearReduction, tuning.maxTyreWearReduction);
}

float RacingTire::ComputeTireEFficiency(const RaceRules& rules, float distance, DriverState mode, float raceMultiplier,
                                        bool isBoosting, Weather weather, float delta) {
    const TireVO& tire = rules.Of(Type);
    const size_t index = static_cast<size_t>(Type) - 1;
    const float impact = isBoosting ? rules.pushToPass.TireImpact : 1;
    const float wear = rules.Of(mode).TireModifier[index] * raceMultiplier * impact / lifeTimeMeter *
                       (1 - driverTyreManagement) * rules.Of(weather).Durability[index];
    const float worn = tireDegradation - (distance - distanceReached) * wear;
    distanceReached = distance;

    // Straight lines from one threshold to the next; behind the last one it gets no worse.
    float upper = 1;
    float best = 1;
    // With thresholds 0.6 and 0.2 and levels 0.9 and 0.7, a condition of 0.4 is halfway between
    // them and gives 0.8.
    for (size_t i = 0; i < degradationThreshold.size(); ++i) {
        const float lower = degradationThreshold[i];
        if (worn > lower) {
            const float share = std::clamp((worn - lower) / (upper - lower), 0.0f, 1.0f);
            tireEfficiency = tire.Levels[i] + share * (best - tire.Levels[i]);
            break;
        }
        upper = lower;
        best = tire.Levels[i];
    }

    const float degradation = std::clamp(worn, 0.0f, 1.0f);
    // Negative while the tyres wear. It needs the old tireDegradation, so it comes before the
    // assignment, and delta must not be zero.
    degradationPerSecond = (degradation - tireDegradation) / delta;
    tireDegradation = degradation;
    tireTrueEfficiency = tireEfficiency * tire.TirePerf * rules.Of(weather).Grip[index];
    return tireTrueEfficiency;
}

} // namespace torvane
