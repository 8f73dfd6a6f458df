/*
 * Checks the physics bench by racing a few cars that are put at given places, over whole laps,
 * over a stretch and through a change of weather. Each test makes its fixture before its bench,
 * since the bench takes its references to the race and player models while it is constructed. Two
 * tests judge the written report, whose lines stand in order of arrival, and the last one steps
 * the bench by hand to look into the race as it runs.
 */
#include "devtools/bench/PhysicsBench.h"
#include "engine/base/Log.h"
#include "race/model/RaceFixture.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

TEST(PhysicsBench, RacesCarsFromWhereTheyArePut) {
    const LogCapture quiet;
    const RaceFixture game;
    PhysicsBench bench;
    const PhysicsBench::Car ahead{.startingPoint = 100, .initialSpeed = 80};
    const PhysicsBench::Car behind{.startingPoint = 0, .startingOffset = 3};
    PhysicsBench::Car lost = behind;
    // Attacks until it breaks down.
    lost.orders.m_instructions = {{.m_type = InstructionType::switchDriveMode, .m_pointInCircuit = 1, .data = 4}};
    // The car in front is given second, so it is number 1 and still has to come first in the
    // report.
    EXPECT_THAT(bench.Run({.switches = {.NoDetection = true}, .cars = {behind, ahead}}),
                testing::MatchesRegex("Car #1 .* → 0:4.*\nCar #0 .* → 0:5.*\n"));
    EXPECT_THAT(bench.Run({.nbLap = 9, .cars = {lost}}), testing::MatchesRegex("Car #0 .* → out .*\n"));
}

TEST(PhysicsBench, TimesAStretch) {
    const LogCapture quiet;
    const RaceFixture game;
    PhysicsBench bench;
    const PhysicsBench::Car standing{.startingPoint = 900};
    const PhysicsBench::Car rolling{.startingPoint = 900, .startingOffset = 3, .initialSpeed = 80};
    // Point 100 lies before the start at point 900, so with one lap both cars cross the line on
    // their way to it.
    const std::string report =
        bench.Run({.nbLap = 1, .endingPoint = 100, .switches = {.NoDetection = true}, .cars = {standing, rolling}});
    EXPECT_THAT(report, testing::MatchesRegex("Car #1 .* → 0:10.*\nCar #0 .* → 0:11.*\n"));
}

TEST(PhysicsBench, ChangesTheWeatherAndOrdersAllCars) {
    const LogCapture quiet;
    RaceFixture game;
    PhysicsBench bench;
    const DriverInstruction attack{.m_type = InstructionType::switchDriveMode, .m_pointInCircuit = 1, .data = 4};
    const PhysicsBench::Car turned{.startingPoint = 0, .startingAngle = 90};
    bench.Start({.nbLap = 2,
                 .weather = {Weather::Sunny, Weather::HeavyRain},
                 .cars = {{}, turned},
                 .defaultOrders = {.m_instructions = {attack}}});
    const Race& race = game.m_model.race;
    EXPECT_FLOAT_EQ(race.cars[1].angle, kDegrees * 90);
    // Two kinds of weather share two laps equally, so the change falls at 1 lap: 0.8 is still
    // before it and 1.5 is after it.
    const auto driveUntil = [&](float laps) {
        while (race.progress[0].progression < laps) bench.Step();
        return race.weather.current;
    };
    EXPECT_EQ(driveUntil(0.8f), Weather::Sunny);
    EXPECT_EQ(driveUntil(1.5f), Weather::HeavyRain);
    EXPECT_EQ(race.driveModes[0], race.driveModes[1]);
    EXPECT_EQ(race.driveModes[0], static_cast<DriverState>(4));
}

} // namespace
} // namespace torvane
