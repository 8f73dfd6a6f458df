/*
 * Uses up the fuel and the reliability of the cars and takes those out of the race that have run
 * out of either. Both functions skip cars that are finished, retired or in the pits, and pass a
 * car that can't go on to LoseCar. That happens step after step while the car rolls out, until it
 * is slow enough to retire.
 */
#include "race/sim/CarWear.h"

#include "race/sim/Progress.h"

namespace torvane {

namespace {

// Below this speed a car counts as standing.
constexpr float kStanding = 1;

// Once: a car that can't go on breaks down, rolls out and retires.
void LoseCar(Race& race, int i, RetirementType type) {
    RacingCar& car = race.cars[i];
    // Both causes share this flag, so a car that has run dry and then fails as well is announced
    // only once, with the first cause.
    if (!car.broken) {
        car.broken = true;
        race.events.push_back(OnCarBroken{i, type});
    }
    if (Length(car.velocity) < kStanding) RetireCar(race, i, type);
}

} // namespace

void ComputeFuel(Race& race) {
    if (race.rules.switches.NoFuel || race.rules.isSprint) return;
    for (int i = 0; i < race.CarCount; ++i) {
        const RacingCar& car = race.cars[i];
        if (race.progress[i].finish || car.retired || car.pitstop || car.garage) continue;
        if (car.driving) {
            const float modifier = race.rules.Of(race.driveModes[i]).FuelModifier * race.rules.CurrentGasRatio;
            race.gas[i].ComputeGasConsumption(race.rules, race.progress[i].tireProgressDistance, modifier,
                                              race.boosts[i].IsBoosting);
        }
        // Checked even if the car isn't driving, since consumption stops then but the car still
        // has to be retired.
        if (race.gas[i].emptyFuel) LoseCar(race, i, RetirementType::NOGAS);
    }
}

void ComputeReliability(Race& race, float delta) {
    // Unlike fuel, reliability suffers only in the race state itself.
    if (race.rules.switches.NoReliability || race.state != RacingState::RACE) return;
    for (int i = 0; i < race.CarCount; ++i) {
        const RacingCar& car = race.cars[i];
        if (race.progress[i].finish || car.retired || car.pitstop) continue;
        if (car.driving) {
            // Pace and compound add up before the race's ratio scales them: 1.2 and 0.1 with a
            // ratio of 2 give 2.6.
            const float modifier = race.rules.Of(race.driveModes[i]).ReliabilityModifier +
                                   race.rules.Of(race.tires[i].Type).ReliabilityImpact;
            race.reliability[i].ComputeCarReliability(race.rules, delta, modifier * race.rules.CurrentReliabilityRatio,
                                                      race.boosts[i].IsBoosting);
        }
        if (race.reliability[i].carBroken) LoseCar(race, i, RetirementType::BROKEN);
    }
}

} // namespace torvane
