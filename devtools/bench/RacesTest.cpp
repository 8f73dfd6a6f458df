/*
 * Runs the race bench over all circuits and checks that the races stay the same, stay close and
 * come to an end. The first two tests share one set of reports, computed by whichever asks first,
 * while the others set up benches of their own.
 */
#include "devtools/bench/BenchChoice.h"
#include "devtools/bench/EndsBench.h"
#include "engine/base/Log.h"
#include "race/model/RaceFixture.h"

#include <fstream>
#include <gmock/gmock.h>

namespace torvane {
namespace {

constexpr const char* kExpectedRaces = TORVANE_SOURCE_DIR "/devtools/bench/ExpectedRaces.txt";

// A sprint and an endurance race on each circuit.
const std::vector<RaceBench::Report>& Races() {
    // Computed once and kept for the whole program. The reports own their texts and numbers, so
    // they outlive the fixture and the bench that made them.
    static const std::vector<RaceBench::Report> all = [] {
        const LogCapture quiet;
        const RaceFixture game;
        RaceBench bench;
        std::vector<RaceBench::Report> reports;
        for (const int circuit : bench.Circuits()) reports.push_back(bench.Run({.circuitId = circuit}));
        return reports;
    }();
    return all;
}

// After a change that is meant to change races, look at what the bench prints and keep it:
//     build/bench > devtools/bench/ExpectedRaces.txt
TEST(Races, RepeatThemselvesToTheLastDigit) {
    std::stringstream expected;
    // If the file can't be read, the expected text stays empty and the comparison fails.
    expected << std::ifstream(kExpectedRaces).rdbuf();
    std::string text;
    for (const RaceBench::Report& race : Races()) text += race.Write() + "\n";
    EXPECT_EQ(text, expected.str());
}

TEST(Races, AreCloseAndEndWell) {
    float onRoad = 0;
    float inPits = 0;
    for (const RaceBench::Report& race : Races()) {
        const bool isSprint = race.title.find("sprint") != std::string::npos;
        ASSERT_EQ(race.cars.size(), 14) << race.title;
        for (const RaceBench::CarReport& car : race.cars) {
            const std::string who = race.title + ": " + car.name + " " + car.driver;
            EXPECT_FALSE(car.isRetired) << who;
            EXPECT_LT(car.farthest, 12) << who;
            // The first tyres are in the list too, so three entries mean two stops.
            const size_t stops = car.tires.size() - 1;
            EXPECT_GE(stops, isSprint ? 1 : 2) << who;
            EXPECT_LE(stops, isSprint ? 2 : 4) << who;
        }
        // Reports go by place and give all but the winner their loss to him, so the last time is
        // the gap across the whole field.
        EXPECT_LT(race.cars.back().time, isSprint ? 45 : 75) << race.title;
        // Each race adds its share, so the sums end up as averages for one race.
        onRoad += race.overlapOnRoad / static_cast<float>(Races().size());
        inPits += race.overlapInPits / static_cast<float>(Races().size());
    }
    EXPECT_LT(onRoad, 8) << "cars drive inside of each other";
    EXPECT_LT(inPits, 4) << "cars drive inside of each other";
}

// In these, cars that drove inside of each other once made each other spin for ever.
TEST(Races, EndWithAResultHoweverTheyAreDriven) {
    const RaceFixture game;
    EndsBench bench;
    for (const int number : {1925, 3028, 34868}) EXPECT_TRUE(bench.HasResult(number)) << number;
}

TEST(Races, CanBeSetUpByAFile) {
    const LogCapture quiet;
    const RaceFixture game;
    RaceBench bench;
    const RaceBench::Report race = bench.Run(BenchChoice({"race", "Race"}).ReadRace());
    EXPECT_THAT(race.title, testing::HasSubstr("sprint of 12 laps: Sunny"));
    // The switches of the file have to get through the bench's settings and into the rules of the
    // race.
    EXPECT_EQ(game.m_model.race.rules.switches.FixDegradation, 100);
    EXPECT_EQ(race.overlapOnRoad, 0) << "nobody sees anybody";
}

} // namespace
} // namespace torvane
