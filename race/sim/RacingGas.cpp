/*
 * Burns a car's fuel by the metres driven, refills it at stops and estimates the laps that remain.
 * Share and units are kept side by side and must change together.
 */
#include "race/sim/RacingGas.h"

#include <algorithm>

namespace torvane {

RacingGas::RacingGas(const RaceRules& rules, const CarVO& car, float lapMeters, int circuitDataId)
    : currentCapacity(car.GasCapacity), capacity(car.GasCapacity), economy(car.GasEconomy), lapLength(lapMeters) {
    const std::vector<float>& refills = rules.race.RefillPercent;
    // The id wraps around the list: with 4 entries, id 17 takes entry 1. Id 0 or an empty list
    // leaves a refill at the whole tank.
    if (circuitDataId != 0 && !refills.empty()) refillPercent = refills[circuitDataId % refills.size()];
    // Needed before the first step, since the estimate divides by it.
    consumption = economy * rules.Of(DriverState::MINUSTWO).FuelModifier;
    GetLapRemaining();
}

void RacingGas::ComputeGasConsumption(const RaceRules& rules, float distance, float driveModeModifier,
                                      bool isBoosting) {
    // The distance begins anew with new tyres; that step counts like the one before.
    if (distance >= previousDistance) distanceTemp = distance - previousDistance;
    previousDistance = distance;
    consumption = economy * driveModeModifier * (isBoosting ? rules.pushToPass.TireImpact : 1);
    currentCapacity = std::clamp(currentCapacity - consumption * distanceTemp, 0.0f, capacity);
    currentAmount = currentCapacity / capacity;
    GetLapRemaining();
    // Stays set until FillGas, even if later steps burn nothing.
    emptyFuel = emptyFuel || currentCapacity == 0;
}

void RacingGas::FillGas() {
    currentCapacity = std::min(currentCapacity + capacity * refillPercent, capacity);
    currentAmount = std::min(currentAmount + refillPercent, 1.0f);
    GetLapRemaining();
    emptyFuel = false;
}

// Half of 100 units at 0.01 a metre lasts 5000 metres, one lap of that length.
void RacingGas::GetLapRemaining() { lapRemaining = currentAmount * capacity / consumption / lapLength; }

} // namespace torvane
