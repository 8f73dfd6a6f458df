/*
 * Feeds races to the bench as text and checks that their ends have the right form and come out the
 * same twice, and that an unknown player throws.
 */
#include "app/bench/CareerBench.h"
#include "race/model/RaceFixture.h"

#include <gmock/gmock.h>
#include <sstream>

namespace torvane {
namespace {

// Makes a new bench for each call: with a shared one, the memory of the first run could change the
// opponents in the second.
std::string EndsOf(const std::string& races) {
    const RaceFixture game;
    std::istringstream questions(races);
    std::ostringstream answers;
    CareerBench().Answer(questions, answers);
    return answers.str();
}

TEST(CareerBench, TellsTheEndOfEachRaceAndAlwaysTheSameOne) {
    constexpr const char* kRaces =
        R"({"Seed": 1, "Player": "casual", "LeaguePoints": 140, "Car": 1016, "IsSunny": true})"
        "\n"
        R"({"Seed": 2, "Player": "keen", "LeaguePoints": 4000, "Car": 1016, "IsCarLent": true})"
        "\n";
    const std::string ends = EndsOf(kRaces);
    EXPECT_THAT(ends, testing::MatchesRegex("(\\{\"IsWon\":(true|false),\"Places\":\\[[0-9]+,[0-9]+\\]\\}\n){2}"));
    EXPECT_EQ(EndsOf(kRaces), ends);
    EXPECT_THROW(EndsOf(R"({"Player": "nobody", "Car": 1016})"), std::invalid_argument);
}

} // namespace
} // namespace torvane
