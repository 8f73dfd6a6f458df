#include "race/sim/RacingGas.h"

#include <algorithm>

namespace torvane {

RacingGas::RacingGas(const RaceRules& rules, const CarVO& car, float lapMeters, int circuitDataId)
    : currentCapacity(car.GasCapacity), capacity(car.GasCapacity), economy(car.GasEconomy), lapLength(lapMeters) {
    const std::vector<float>& refills = rules.race.RefillPercent;
    if (circuitDataId != 0 && !refills.empty()) refillPercent = refills[circuitDataId % refills.size()];
    GetLapRemaining(rules.Of(DriverState::MINUSTWO).FuelModifier, 1);
}

void RacingGas::ComputeGasConsumption(const RaceRules& rules, float distance, float driveModeModifier,
                                      bool isBoosting) {
    // The distance begins anew with new tyres; that step counts like the one before.
    if (distance >= previousDistance) distanceTemp = distance - previousDistance;
    previousDistance = distance;
    const float impact = isBoosting ? rules.pushToPass.TireImpact : 1;
    const float burnt = economy * driveModeModifier * impact * distanceTemp;
    currentCapacity = std::clamp(currentCapacity - burnt, 0.0f, capacity);
    currentAmount = currentCapacity / capacity;
    GetLapRemaining(driveModeModifier, impact);
    emptyFuel = emptyFuel || currentCapacity == 0;
}

void RacingGas::FillGas() {
    currentCapacity = std::min(currentCapacity + capacity * refillPercent, capacity);
    currentAmount = std::min(currentAmount + refillPercent, 1.0f);
    emptyFuel = false;
}

void RacingGas::GetLapRemaining(float driveModeModifier, float impact) {
    lapRemaining = currentAmount * capacity / (economy * driveModeModifier * impact) / lapLength;
}

} // namespace torvane
