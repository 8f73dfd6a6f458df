/*
 * Runs single cars through the race model as the settings say and reports when each arrives. Start
 * prepares the race and the cars' orders, Step advances the model and then the orders, and Run
 * repeats this until all is over. Arrivals come either from the model's results or, for a stretch
 * that ends at a point of the track, from the distance checked in Step. Both lead to Arrive, which
 * counts a car once.
 */
#include "devtools/bench/PhysicsBench.h"

#include "core/config/DebugOptions.h"
#include "devtools/bench/Minutes.h"
#include "engine/base/Format.h"
#include "engine/base/Trigonometry.h"
#include "race/sim/WeatherCondition.h"

namespace torvane {

namespace {

// A car that never arrives must not hold the bench forever.
constexpr int kMostSteps = 1000000;

RaceWeather WeatherOf(const PhysicsBench::Settings& settings) {
    const auto parts = static_cast<float>(settings.weather.size());
    std::vector<float> changes;
    for (size_t part = 1; part < settings.weather.size(); ++part) {
        // Spreads the weathers evenly over the laps, with one change fewer than there are
        // weathers: three over 6 laps change at 2 and 4.
        changes.push_back(static_cast<float>(part) / parts * static_cast<float>(settings.nbLap));
    }
    return ForceWeather(settings.weather, std::move(changes));
}

// Each car has its own team and all its own strength, as if it were the player's.
RacePlayer TeamOf(const PhysicsBench::Car& car, const std::string& player, int position) {
    RacePlayer team{.Id = player,
                    .Type = RacePlayer::PlayerType::Real,
                    .Cars = {{car.carId, 1}},
                    .Drivers = {{car.driverId, 1, 0}},
                    .Tires = {car.tire},
                    .Positions = {position},
                    .QualificationTimes = {0}};
    for (const PhysicsBench::Upgrade& upgrade : car.upgrades) team.Upgrades.push_back({upgrade.Id, upgrade.Level, 0});
    return team;
}

} // namespace

PhysicsBench::PhysicsBench() {
    m_model.OnRaceResult.Add(*this, [this](const RaceResult& result) { HearResult(result.CarIndex); });
}

void PhysicsBench::Start(const Settings& settings) {
    m_report.clear();
    m_arrived = 0;
    m_hasArrived = {};
    m_delta = settings.delta;
    // Comes before the orders are put into the script, and resets the model, so nothing of an
    // earlier race is left when stepping begins.
    Prepare(settings);
    TutorialInstructions orders;
    for (const Car& car : settings.cars) {
        auto& own = orders.aiInstructions.emplace_back(car.orders).m_instructions;
        // The default orders follow the car's own in the same list.
        own.insert(own.end(), settings.defaultOrders.m_instructions.begin(),
                   settings.defaultOrders.m_instructions.end());
    }
    m_script.emplace(std::make_shared<const TutorialInstructions>(std::move(orders)));
}

void PhysicsBench::Step() {
    m_model.Update(m_delta);
    const Race& race = m_model.race;
    m_script->UpdateTutoInstructions(m_model.race);
    // A whole race has no end point; there HearResult alone reports the cars.
    if (!m_end) return;
    for (int car = 0; car < race.CarCount; ++car) {
        if (race.progress[car].carProgressDistance >= *m_end) Arrive(car, Minutes(race.time));
    }
}

std::string PhysicsBench::Run(const Settings& settings) {
    Start(settings);
    // After the last allowed step the report holds just the cars that have arrived by then.
    for (int step = 0; !IsOver() && step < kMostSteps; ++step) Step();
    return m_report;
}

void PhysicsBench::HearResult(int car) {
    const Race& race = m_model.race;
    Arrive(car, race.cars[car].retired ? "out" : Minutes(race.progress[car].carLapTimerSumDeducted));
}

void PhysicsBench::Arrive(int car, const std::string& time) {
    // A car beyond the end is found again at each step, and the model may report it as well. Only
    // its first arrival is written.
    if (std::exchange(m_hasArrived[car], true)) return;
    ++m_arrived;
    const Race& race = m_model.race;
    m_report +=
        Format("Car #{0} {1} → {2}   ({3})\n", car, race.stats[car].DisplayName(), time, ToText(race.time, "F2"));
}

void PhysicsBench::Retire(int car, RetirementType type) {
    Race& race = m_model.race;
    // A car that has finished keeps its result.
    if (race.progress[car].finish) return;
    // Its driver leaves the road.
    (type == RetirementType::NOGAS ? race.gas[car].emptyFuel : race.reliability[car].carBroken) = true;
    RetireCar(race, car, type);
}

void PhysicsBench::Prepare(const Settings& settings) {
    m_model.Reset(true);
    m_model.CircuitId = settings.circuitId;
    DebugOptions& options = DebugOptions::Current();
    // Assigns only the part of the options that is RaceSwitches; the others keep their values.
    static_cast<RaceSwitches&>(options) = settings.switches;
    options.FixedLapNb = true;
    // A stretch ends in the lap after those.
    const bool isStretch = settings.endingPoint != -1;
    // With 2 laps and an end point the race gets 3, so that it is not over before the cars reach
    // the point in the third.
    options.LapNb = settings.nbLap + (isStretch ? 1 : 0);
    m_model.ForceWeather(WeatherOf(settings));
    for (const Car& car : settings.cars) {
        // The size before the insertion is the position, so the cars line up as 0, 1, 2 in the
        // order of the settings.
        m_model.Participants.push_back(TeamOf(car, m_player.Id, static_cast<int>(m_model.Participants.size())));
    }
    m_model.StartMultiRace();
    // The weather changes with the player's cars.
    m_model.race.playerCars = {0, -1};
    m_model.StartRace();
    const RacingTrackService& track = *m_model.race.track;
    // Otherwise a whole race after a stretch would still end at the old point.
    m_end.reset();
    if (isStretch) {
        // Full laps plus the point's distance in the lap: 2 laps of 5000 and a point at 300 give
        // 10300. An index outside the line throws.
        m_end = static_cast<float>(settings.nbLap) * track.LapEnd(1) +
                track.Line(1).m_samplingPoints.at(static_cast<size_t>(settings.endingPoint)).distance;
    }
    // Only after the start, so that these places, angles and speeds are the ones that hold.
    for (size_t i = 0; i < settings.cars.size(); ++i) Place(static_cast<int>(i), settings.cars[i]);
}

void PhysicsBench::Place(int index, const Car& car) {
    Race& race = m_model.race;
    RacingCar& placed = race.cars[index];
    // With -1 the car stays where the start has put it.
    if (car.startingPoint != -1) {
        const SamplingPoint& point = race.track->Line(1).m_samplingPoints.at(car.startingPoint);
        placed.position = GroundOf(point.position + LeftOf(point.direction) * car.startingOffset);
        placed.angle = Atan2(point.direction.x, point.direction.y);
        // The progress must fit the new position, as the end of a stretch is measured by it.
        race.progress[index].progressDistance = race.progress[index].carProgressDistance = point.distance;
        race.driving[index].offset = car.startingOffset;
    }
    // Given in degrees, and it replaces the direction of the track; 0 means that none is given.
    if (car.startingAngle != 0) placed.angle = car.startingAngle * kDegrees;
    // Last, so that the speed points along the angle set above.
    placed.velocity = placed.Ahead() * car.initialSpeed;
}

} // namespace torvane
