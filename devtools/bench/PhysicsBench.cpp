#include "devtools/bench/PhysicsBench.h"

#include "core/config/DebugOptions.h"
#include "core/content/BuiltInData.h"
#include "devtools/bench/Minutes.h"
#include "engine/base/Format.h"
#include "engine/base/Trigonometry.h"
#include "race/sim/WeatherCondition.h"

namespace torvane {

namespace {

// A car that never arrives must not hold the bench forever.
constexpr int MOST_STEPS = 1000000;

} // namespace

std::string PhysicsBench::Run(const Settings& settings) {
    Prepare(settings);
    Race& race = m_model.race;
    TutorialInstructions orders;
    for (const Car& car : settings.cars) orders.aiInstructions.push_back(car.orders);
    TutorialScript script(std::make_shared<const TutorialInstructions>(std::move(orders)));

    std::string report;
    for (int step = 0; race.ranking.carsCompleted < race.CarCount && step < MOST_STEPS; ++step) {
        RaceSimulator(race).Update(settings.delta);
        script.UpdateTutoInstructions(race);
        for (const RaceEvent& event : race.events) {
            const auto* result = std::get_if<OnCarResult>(&event);
            if (!result) continue;
            const bool isLost = race.cars[result->indexCar].retired;
            report +=
                Format("Car #{0} {1} → {2}   ({3})\n", result->indexCar, race.stats[result->indexCar].DisplayName(),
                       isLost ? "out" : Minutes(result->raceTime), ToText(race.time, "F2"));
        }
        race.events.clear();
    }
    return report;
}

std::string PhysicsBench::Run(const std::string& data) { return Run(ReadBuiltInData<Settings>(data)); }

void PhysicsBench::Prepare(const Settings& settings) {
    m_model.Reset(true);
    m_model.CircuitId = settings.circuitId;
    DebugOptions& options = DebugOptions::Current();
    static_cast<RaceSwitches&>(options) = settings.switches;
    options.FixedLapNb = true;
    options.LapNb = settings.nbLap;
    m_model.ForceWeather(ForceWeather({settings.weather}, {}));
    // Each car has its own team and all its own strength, as if it were the player's.
    for (const Car& car : settings.cars) {
        RacePlayer team{.Id = m_player.Id,
                        .Cars = {{car.carId, 1}},
                        .Drivers = {{car.driverId, 1, 0}},
                        .Tires = {car.tire},
                        .Positions = {static_cast<int>(m_model.Participants.size())},
                        .QualificationTimes = {0}};
        for (const Upgrade& upgrade : car.upgrades) team.Upgrades.push_back({upgrade.Id, upgrade.Level, 0});
        m_model.Participants.push_back(std::move(team));
    }
    m_model.StartMultiRace();
    m_model.race.playerCars = {-1, -1};
    m_model.StartRace();
    for (size_t i = 0; i < settings.cars.size(); ++i) Place(static_cast<int>(i), settings.cars[i]);
}

void PhysicsBench::Place(int index, const Car& car) {
    Race& race = m_model.race;
    RacingCar& placed = race.cars[index];
    if (car.startingPoint != -1) {
        const SamplingPoint& point = race.track->Line(1).m_samplingPoints.at(car.startingPoint);
        placed.position = GroundOf(point.position + LeftOf(point.direction) * car.startingOffset);
        placed.angle = Atan2(point.direction.x, point.direction.y);
        race.progress[index].progressDistance = race.progress[index].carProgressDistance = point.distance;
        race.driving[index].offset = car.startingOffset;
    }
    const auto [sine, cosine] = SinCos(placed.angle);
    placed.velocity = Vector2{cosine, sine} * car.initialSpeed;
}

} // namespace torvane
