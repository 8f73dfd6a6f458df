#include "devtools/bench/WayOfPlaying.h"

#include "race/sim/ComputeTireStrategy.h"
#include "race/sim/PitStops.h"

namespace torvane {
namespace {

constexpr float LOW_ENGINE = 0.15f;
constexpr float LOW_FUEL_LAPS = 1;
constexpr float WORN_TIRES = 0.3f;

} // namespace

WayOfPlaying WayOfPlaying::Good() {
    return {"good: attacking, careful, boosts", DriverState::TWO, true, std::nullopt, Boosts::Always};
}

void WayOfPlaying::ChoosePlans(Race& race) const {
    const ComputeTireStrategy strategy(race.rules, *race.track, race.weather, race.LapNb);
    const auto& plans = strategy.ViableStrategies();
    auto plan = plans.begin();
    if (stops) plan = std::ranges::find(plans, *stops, &ComputeTireStrategy::TireStrategyContainer::nbPitstop);
    StintPlan chosen = plan == plans.end() ? StintPlan(race.LapNb, -1) : plan->strat;
    if (plan == plans.end()) chosen[0] = GetWeatherTyre(race.weather.current, 1);
    for (const int car : race.playerCars) {
        race.AIEntities.back().myTireStrats[race.DriverSlot(car)] = chosen;
        FitFirstTire(race, car, static_cast<TireType>(chosen[0]));
    }
}

void WayOfPlaying::GiveOrders(Race& race) const {
    for (const int car : race.playerCars) {
        if (race.cars[car].retired || race.cars[car].pitstop) continue;
        const DriverState wanted = PaceFor(race, car);
        const auto& order = race.orders[car].driveMode;
        if ((order.waits ? order.value : race.driveModes[car]) != wanted) SwitchDriveMode(race, car, wanted);
        if (!race.orders[car].boost.waits && WantsBoost(race, car)) Push(race, car);
    }
}

DriverState WayOfPlaying::PaceFor(const Race& race, int car) const {
    const bool mustSave = race.reliability[car].currentAmount < LOW_ENGINE ||
                          (!race.rules.isSprint && race.gas[car].lapRemaining < LOW_FUEL_LAPS) ||
                          race.tires[car].tireDegradation < WORN_TIRES;
    return isCareful && mustSave ? DriverState::MINUSTWO : pace;
}

bool WayOfPlaying::WantsBoost(const Race& race, int car) const {
    if (boosts == Boosts::Never || race.boosts[car].BoostCount == 0 || race.boosts[car].IsBoosting) return false;
    return boosts == Boosts::Advised ? race.driving[car].adviseBoost : !race.driving[car].inCurve;
}

} // namespace torvane
