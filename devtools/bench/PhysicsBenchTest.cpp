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
    EXPECT_THAT(bench.Run({.switches = {.NoDetection = true}, .cars = {behind, ahead}}),
                testing::MatchesRegex("Car #1 .* → 0:4.*\nCar #0 .* → 0:5.*\n"));
    EXPECT_THAT(bench.Run({.nbLap = 9, .cars = {lost}}), testing::MatchesRegex("Car #0 .* → out .*\n"));
}

} // namespace
} // namespace torvane
