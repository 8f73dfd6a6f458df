#pragma once
#include "race/sim/RaceRules.h"

namespace torvane {

// The tyres that a car drives on.
struct RacingTire {
    TireType Type = TireType::Soft;
    // 1 is new, 0 worn out.
    float tireDegradation = 1;
    float tireEfficiency = 1;
    // With the compound's grip in this weather: what the car feels.
    float tireTrueEfficiency = 1;
    float distanceReached = 0;
    std::array<float, 3> degradationThreshold{};
    float lifeTimeMeter = 1;
    // The share of the wear that the driver avoids.
    float driverTyreManagement = 0;
    // -1 for the first tyres.
    int equippedLap = -1;
    float degradationPerSecond = 0;

    RacingTire() = default;
    RacingTire(const RaceRules& rules, TireType type) { SelectTire(rules, type, -1); }

    // Fits new tyres.
    void SelectTire(const RaceRules& rules, TireType type, int lap);
    void SetDriverTyreManagement(const TuningValues& tuning, float cardStat);
    // Wears the tyres by the way since the last call and returns the share of its acceleration that is left to the car.
    // `distance` counts from their fitting, `delta` is the time since the last call.
    float ComputeTireEFficiency(const RaceRules& rules, float distance, DriverState mode, float raceMultiplier,
                                bool isBoosting, Weather weather, float delta);
    float GiveNumberOfRemainingLaps(float distanceLap) const {
        return (lifeTimeMeter - distanceReached) * (1 + driverTyreManagement) / distanceLap;
    }
};

} // namespace torvane
