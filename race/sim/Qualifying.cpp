#include "race/sim/Qualifying.h"

#include "race/sim/Grid.h"
#include "race/sim/RaceSimulator.h"
#include "race/sim/StintCombinations.h"

namespace torvane {
namespace {

// Seconds in which everybody comes round; who doesn't begins from rest.
constexpr float kLongestLap = 200;

void PlaceAtLine(Race& race) {
    PlaceForQualifying(race);
    RaceSimulator(race).SetLapNumber(1);
}

// How fast each car is at the end of a lap. On a copy, which leaves its tyres and its luck to the lap that counts.
PerCar<Vector2> DriveOutLap(Race race) {
    PerCar<Vector2> velocities{};
    PlaceAtLine(race);
    for (int onTheirWay = race.CarCount; onTheirWay > 0 && race.time < kLongestLap;) {
        race.events.clear();
        RaceSimulator(race).Update();
        for (const RaceEvent& event : race.events) {
            const auto* arrival = std::get_if<OnFreePracticeFinished>(&event);
            if (!arrival) continue;
            velocities[arrival->indexCar] = race.cars[arrival->indexCar].velocity;
            --onTheirWay;
        }
    }
    return velocities;
}

} // namespace

void StartQualifying(Race& race) {
    const PerCar<Vector2> velocities = DriveOutLap(race);
    PlaceAtLine(race);
    for (int i = 0; i < race.CarCount; ++i) race.cars[i].velocity = velocities[i];
}

void FitTiresOfWeather(Race& race) {
    const auto tire = static_cast<TireType>(GetWeatherTyre(race.weather.current, 0));
    for (int i = 0; i < race.CarCount; ++i) race.tires[i].SelectTire(race.rules, tire, -1);
}

} // namespace torvane
