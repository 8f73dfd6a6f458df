#pragma once
#include "core/content/CarVO.h"
#include "race/sim/RaceRules.h"

namespace torvane {

// A car's tank.
struct RacingGas {
    // The share that is left, and the same in units of fuel.
    float currentAmount = 1;
    float currentCapacity = 0;
    float capacity = 0;
    // Fuel for one metre, and the same at the pace of the last step.
    float economy = 0;
    float consumption = 0;
    float refillPercent = 1;
    // At that consumption.
    float lapRemaining = 0;
    float lapLength = 1;
    float distanceTemp = 0;
    float previousDistance = 0;
    bool emptyFuel = false;

    RacingGas() = default;
    // Full. Circuits differ in how much a stop refills, by their data's id.
    RacingGas(const RaceRules& rules, const CarVO& car, float lapMeters, int circuitDataId);

    // Burns the fuel of the way since the last call; `distance` as for tyres.
    void ComputeGasConsumption(const RaceRules& rules, float distance, float driveModeModifier, bool isBoosting);
    void FillGas();

private:
    void GetLapRemaining();
};

} // namespace torvane
