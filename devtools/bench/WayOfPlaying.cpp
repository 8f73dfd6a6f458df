/*
 * Plays the part of a person who drives the player's two cars. Before the race it chooses a plan
 * of stops and fits the first tyres; then, between steps, it looks at each car in its turn and
 * orders stops, pace and boosts. It keeps no state of its own, so all it knows is read from the
 * race each time.
 */
#include "devtools/bench/WayOfPlaying.h"

#include "race/sim/ComputeTireStrategy.h"
#include "race/sim/PitStops.h"
#include "race/sim/RaceSimulator.h"

#include <cmath>

namespace torvane {
namespace {

constexpr float kLowEngine = 0.15f;
constexpr float kLowFuelLaps = 1;
// He comes in for more at the end of a lap, and has to see it before.
constexpr float kStopFuelLaps = 2;
// Below this a careful driver slows down. When to stop for new tyres is decided by the way's own
// limit instead.
constexpr float kWornTires = 0.3f;

bool IsLowOnFuel(const Race& race, int car, float laps) {
    return !race.rules.isSprint && race.gas[car].lapRemaining < laps;
}

// Counts the lap that is being driven: with 12 laps and none finished, 12 are left.
int LapsLeft(const Race& race, int car) { return race.LapNb - race.progress[car].currentLapNb; }

// The softer ones of the weather for the second half of a race, or the harder ones for more.
TireType ChooseTire(const Race& race, int car) {
    // Of 12 laps, 7 left give 14 and so the harder tyres, while 6 left give 12, which is not more,
    // and so the softer ones.
    const int choice = 2 * LapsLeft(race, car) > race.LapNb ? 1 : 0;
    return static_cast<TireType>(GetWeatherTyre(race.weather.current, choice));
}

bool SuitsWeather(TireType tire, Weather weather) {
    return static_cast<int>(tire) == GetWeatherTyre(weather, 0) || static_cast<int>(tire) == GetWeatherTyre(weather, 1);
}

// The crew announces it a lap before.
bool WillWeatherAskForOthers(const Race& race, int car) {
    const RaceWeather& weather = race.weather;
    const auto change = static_cast<size_t>(weather.currentIndex);
    // Change 0 leads from weather 0 to weather 1, hence the two checks of the bounds before
    // anything is read. In lap 3 a change at 4.5 is near enough, one at 5 is not.
    return change < weather.lapChangeNb.size() && change + 1 < weather.weatherSequence.size() &&
           weather.lapChangeNb[change] < static_cast<float>(race.progress[car].currentLapNb + 2) &&
           !SuitsWeather(race.tires[car].Type, weather.weatherSequence[change + 1]);
}

} // namespace

WayOfPlaying WayOfPlaying::Good() {
    // The values follow the order of the fields. The glance stays 0, so he looks at each step, and
    // without a limit for worn tyres he follows the plan.
    return {"good: attacking, careful, boosts", DriverState::TWO, true, std::nullopt, Boosts::Always};
}

const std::vector<WayOfPlaying>& WayOfPlaying::OfPeople() {
    static const std::vector<WayOfPlaying> all{
        {.name = "beginner", .stops = 0, .glance = 16},
        {.name = "casual", .glance = 16, .wornTires = 0.3f},
        {.name = "average", .pace = DriverState::TWO, .isCareful = true, .glance = 8, .wornTires = 0.4f},
        {.name = "keen", .pace = DriverState::TWO, .isCareful = true, .boosts = Boosts::Always, .glance = 4},
    };
    return all;
}

// Both cars get the same plan, and its first entry is also the tyre that they start on.
void WayOfPlaying::ChoosePlans(Race& race) const {
    const StintPlan plan = PlanFor(race);
    for (const int car : race.playerCars) {
        race.AIEntities.back().myTireStrats[race.DriverSlot(car)] = plan;
        FitFirstTire(race, car, static_cast<TireType>(plan[0]));
    }
}

StintPlan WayOfPlaying::PlanFor(const Race& race) const {
    // The fallback: a tyre for the start and -1 for the other laps. It needs a race of at least
    // one lap.
    StintPlan none(race.LapNb, -1);
    none[0] = GetWeatherTyre(race.weather.current, 1);
    if (wornTires) return none;
    const ComputeTireStrategy strategy(race.rules, *race.track, race.weather, race.LapNb);
    const auto& plans = strategy.ViableStrategies();
    const auto plan = stops ? std::ranges::find(plans, *stops, &ComputeTireStrategy::TireStrategyContainer::nbPitstop)
                            : plans.begin();
    // Also reached when no plan has the wanted number of stops, and then the fallback holds.
    return plan == plans.end() ? none : plan->strat;
}

void WayOfPlaying::GiveOrders(Race& race) const {
    for (const int car : race.playerCars) {
        if (race.cars[car].retired || race.cars[car].pitstop || !IsLookingAt(race, car)) continue;
        if (wornTires && MustStop(race, car)) {
            OnSwitchPitStop(race, car, true);
            OnSwitchedTire(race, car, ChooseTire(race, car));
        }
        const DriverState wanted = PaceFor(race, car);
        const auto& order = race.orders[car].driveMode;
        // An order that still waits counts as the present mode, so the same one isn't given again
        // before it takes effect.
        if ((order.waits ? order.value : race.driveModes[car]) != wanted) SwitchDriveMode(race, car, wanted);
        if (!race.orders[car].boost.waits && WantsBoost(race, car)) Push(race, car);
    }
}

// At one after the other.
bool WayOfPlaying::IsLookingAt(const Race& race, int car) const {
    // Has to be asked first, because a remainder by 0 is no number and the comparison below would
    // then fail each time.
    if (glance == 0) return true;
    const float turn = glance * static_cast<float>(race.DriverSlot(car)) / 2;
    // With a glance of 16, one car is looked at after 0, 16 and 32 seconds and the other after 8
    // and 24. The window is one standard step wide, so longer steps could jump over it.
    return std::fmod(race.time + turn, glance) < RaceSimulator::STEP;
}

bool WayOfPlaying::MustStop(const Race& race, int car) const {
    if (race.orders[car].enterPitStop || LapsLeft(race, car) <= 1) return false;
    // Reads the limit unchecked, so the caller must make sure that there is one. Worn tyres wait
    // if a change of weather is about to ask for others anyway, which saves a second stop.
    const bool areWorn = race.tires[car].tireDegradation < *wornTires && !WillWeatherAskForOthers(race, car);
    return areWorn || !SuitsWeather(race.tires[car].Type, race.weather.current) ||
           IsLowOnFuel(race, car, std::min(kStopFuelLaps, static_cast<float>(LapsLeft(race, car))));
}

DriverState WayOfPlaying::PaceFor(const Race& race, int car) const {
    const bool mustSave = race.reliability[car].currentAmount < kLowEngine || IsLowOnFuel(race, car, kLowFuelLaps) ||
                          race.tires[car].tireDegradation < kWornTires;
    return isCareful && mustSave ? DriverState::MINUSTWO : pace;
}

bool WayOfPlaying::WantsBoost(const Race& race, int car) const {
    // Without a boost left, or during one, there is nothing to order.
    if (boosts == Boosts::Never || race.boosts[car].BoostCount == 0 || race.boosts[car].IsBoosting) return false;
    return boosts == Boosts::Advised ? race.driving[car].adviseBoost : !race.driving[car].inCurve;
}

} // namespace torvane
