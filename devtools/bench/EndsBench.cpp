/*
 * Runs numbered races with random settings and random taps, and reports those that end without a
 * full result. The number seeds everything, so a reported race can be run again by its number
 * alone.
 */
#include "devtools/bench/EndsBench.h"

#include "engine/base/Log.h"

#include <ostream>

namespace torvane {
namespace {

RaceBench::Settings RaceNumber(int number, const std::vector<int>& circuits, Random& random) {
    // The order of the draws is part of what a number means: one more draw here changes the rest
    // of the race. Leagues go from 1 to 5, and about one race in three gets its own length of 1 to
    // 12 laps.
    RaceBench::Settings race{.circuitId = circuits[random.Range(0, static_cast<int>(circuits.size()))],
                             .league = random.Range(1, 6),
                             .seed = number};
    if (random.Range(0, 3) == 0) race.nbLap = random.Range(1, 13);
    if (random.Range(0, 3) == 0) race.weather.assign(1, static_cast<Weather>(random.Range(0, 4)));
    return race;
}

} // namespace

void EndsBench::Answer(int races, int firstRace, std::ostream& output) {
    int endless = 0;
    for (int number = firstRace; number < firstRace + races; ++number) {
        if (HasResult(number)) continue;
        ++endless;
        output << "Race " << number << " has no result" << std::endl;
    }
    output << endless << " of " << races << " races have no result\n";
}

bool EndsBench::HasResult(int number) {
    // Thousands of races would fill the memory of whoever reads all of the log.
    const LogCapture quiet;
    Random random(number);
    m_bench.Start(RaceNumber(number, m_bench.Circuits(), random));
    // The player's team, which nobody leads but he.
    m_model.race.AIEntities.pop_back();
    // A power of two from 4 to 2048, so some players tap all the time and others hardly ever.
    const int stepsBetweenTaps = 1 << random.Range(2, 12);
    while (!m_bench.IsOver() && m_model.race.time < RaceBench::kLongestRace) {
        if (random.Range(0, stepsBetweenTaps) == 0) Tap(random);
        m_bench.Step();
    }
    // Breaking off at the longest time counts as no result, and so does an outcome that lacks a
    // car.
    return m_bench.IsOver() && std::ssize(m_model.outcome.Results) == m_model.race.CarCount;
}

void EndsBench::Tap(Random& random) {
    const int car = m_model.race.playerCars[random.Range(0, 2)];
    switch (random.Range(0, 4)) {
        case 0: return m_model.SwitchDriveMode(car, static_cast<DriverState>(random.Range(0, 5)));
        case 1: return m_model.SwitchTire(car, static_cast<TireType>(random.Range(1, 5)));
        case 2: return m_model.SwitchPitStop(car, random.Range(0, 2) == 1);
        default: return m_model.UseBoost(car);
    }
}

} // namespace torvane
