/*
 * Tests the choice of tyre plans, the drawing and changing of the weather, and the rating of the
 * player's drive. The fixtures build on one another: a small race on real content comes first, and
 * the weather and rating tests add their own set-up to it. Strategy tests search plans under a
 * fixed weather, while the others feed events into the race and check the state after each step.
 * Many expected numbers depend on the shipped content or on the plan tables, so a change there can
 * fail these tests.
 */
#include "race/sim/ComputeTireStrategy.h"
#include "race/sim/RacePlayerPerfs.h"
#include "race/sim/SimulationFixture.h"
#include "race/sim/WeatherCondition.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::AnyOf;
using testing::Contains;
using testing::Each;
using testing::ElementsAre;

// Gives a test a race of two cars over five laps. Search reads m_race when it is called, so a test
// that replaces the race must do so first.
class StrategyTest : public testing::Test {
protected:
    ComputeTireStrategy Search(const RaceWeather& weather) {
        return {m_race->rules, *m_race->track, weather, m_race->LapNb};
    }

    SimulationContent m_content;
    // Stays below m_content, because members are initialised in the order of their declaration and
    // MakeRace reads it.
    std::unique_ptr<Race> m_race = MakeRace(m_content, 17, 2, 5);
};

TEST_F(StrategyTest, FitsThePlansToTheWeather) {
    EXPECT_EQ(GetStintCombinations(true).size(), 48);
    EXPECT_EQ(GetStintCombinations(false).size(), 156);

    const auto dry = Search(ForceWeather({Weather::Sunny, Weather::Sunny}, {2}));
    const auto wet = Search(ForceWeather({Weather::LittleRain}, {}));
    // The 24 sprint patterns are all different. On one compound their stops leave seven patterns
    // for either tyre, four of which are in the table already, so 24 + 3 + 3 = 30.
    EXPECT_EQ(dry.ViableStrategies().size(), 30) << "each plan once";
    // With one tyre for both choices only the seven ways to place the stops remain. The 3 below is
    // Intermediate.
    EXPECT_EQ(wet.ViableStrategies().size(), 7) << "in rain there is no choice";
    for (const auto& strategy : wet.ViableStrategies()) EXPECT_EQ(strategy.strat.front(), 3);
    EXPECT_EQ(dry.ViableStrategies().front().nbPitstop(), 1) << "the game's tyres are made for one stop in a sprint";

    // 2.5 rounds to 2.
    const auto shower = Search(ForceWeather({Weather::Sunny, Weather::HeavyRain}, {2.5f}));
    // A slot names the tyre fitted at the end of that lap, so with the change at lap 2 the slots
    // from 2 on must hold 4, the Wet tyre, and earlier ones must not.
    for (const auto& strategy : shower.ViableStrategies()) {
        for (size_t lap = 0; lap < strategy.strat.size(); ++lap) {
            if (strategy.strat[lap] != -1) EXPECT_EQ(strategy.strat[lap] == 4, lap >= 2);
        }
    }
}

TEST_F(StrategyTest, GivesTeamMatesDifferentPlansAndRatesWhatWasDriven) {
    auto search = Search(ForceWeather({Weather::Sunny}, {}));
    const auto& ranked = search.ViableStrategies();
    Random random(3);
    // Repeated because the picks are random; the fixed seed makes a failure repeatable.
    for (int i = 0; i < 20; ++i) {
        const StintPlan first = search.GetViableStrat(0, 10, random);
        EXPECT_NE(search.GetViableStrat(1, 10, random), first);
    }
    // The best of the 30 plans rates 1 and the last 1/30. The plan with a tyre in every slot stops
    // on laps in a row, which no listed plan does, and gets 0.5.
    EXPECT_EQ(search.CompareViableStrat(ranked.front().strat), 1);
    EXPECT_NEAR(search.CompareViableStrat(ranked.back().strat), 1.0f / 30, 1e-5f);
    EXPECT_EQ(search.CompareViableStrat({1, 1, 1, 1, 1}), 0.5f);
}

TEST_F(StrategyTest, TheGroundDecidesBetweenSoftAndMediumTyres) {
    const auto bestPlan = [&](int circuit, int laps) {
        m_race = MakeRace(m_content, circuit, 1, laps);
        // RaceRules::Create is not given the circuit, so its tyre wear is multiplied in here,
        // before the search reads the rules.
        m_race->rules.CurrentTireRatio *= m_race->track->Data().TireWear;
        return Search(ForceWeather({Weather::Sunny}, {})).ViableStrategies().front().strat;
    };
    constexpr int kGentle = 20;
    constexpr int kRough = 17;
    // Five laps use the sprint plans and nine the endurance ones. The gentle circuit must get by
    // on Soft tyres alone, the rough one needs at least one set of Medium.
    for (const int laps : {5, 9}) {
        EXPECT_THAT(bestPlan(kGentle, laps), Each(AnyOf(-1, 1)));
        EXPECT_THAT(bestPlan(kRough, laps), Contains(2));
    }
}

// Adds two weather sequences to the content and draws from them with chances of 30 and 70. The
// generator is a member with a fixed seed, so successive draws differ but a run can be repeated.
class WeatherTest : public StrategyTest {
protected:
    WeatherTest() {
        m_content.racing.weatherConfigurations.Add({.Id = 1, .Sequence = {0, 1, 3}});
        m_content.racing.weatherConfigurations.Add({.Id = 2, .Sequence = {2, 2, 2}});
    }
    RaceWeather Draw(int type, const WeatherDraw& draw) {
        return DrawWeather(m_content.racing,
                           {.Type = type, .Detail = {.WeatherConfiguration = {1, 2}, .WeatherProbability = {30, 70}}},
                           draw, m_random);
    }

    Random m_random{1};
};

TEST_F(WeatherTest, IsDrawnByTheCircuitsChances) {
    int showers = 0;
    for (int i = 0; i < 1000; ++i) {
        const RaceWeather weather = Draw(1, {.lapNb = 100});
        ASSERT_EQ(weather.weatherSequence.size(), 3);
        // Counts the draws that begin sunny. Out of 1000 about 300 are expected, and the margin of
        // 60 is some four standard deviations.
        showers += weather.current == Weather::Sunny;
        // For 100 laps the first change falls from lap 10 to just before 35, the second from 50 to
        // just before 80.
        EXPECT_TRUE(10 <= weather.lapChangeNb[0] && weather.lapChangeNb[0] < 35);
        EXPECT_TRUE(50 <= weather.lapChangeNb[1] && weather.lapChangeNb[1] < 80);
    }
    EXPECT_NEAR(showers, 300, 60);
    EXPECT_EQ(Draw(0, {.lapNb = 5}).weatherSequence.size(), 2);
    EXPECT_THAT(Draw(0, {.lapNb = 5, .isAlwaysSunny = true}).weatherSequence,
                ElementsAre(Weather::Sunny, Weather::Sunny));
    // A forced weather wins even over isAlwaysSunny.
    EXPECT_EQ(Draw(0, {.lapNb = 5, .isAlwaysSunny = true, .overrides = {Weather::HeavyRain}}).current,
              Weather::HeavyRain);
}

TEST_F(WeatherTest, ChangesAfterThePlayerHasPassedTheLap) {
    m_race->playerCars = {1, -1};
    m_race->weather = ForceWeather({Weather::Sunny, Weather::HeavyRain}, {1.5f});
    const auto advance = [&](int car, float progression, float time) {
        m_race->time = time;
        m_race->progress[car].progression = progression;
        // Replaces the events of the step before, so that UpdateWeather sees this one alone.
        m_race->events = {OnReachedCarGapSector{.indexCar = car}};
        UpdateWeather(*m_race, 0);
        return m_race->weather.current;
    };
    EXPECT_EQ(advance(0, 2, 10), Weather::Sunny) << "an opponent";
    EXPECT_EQ(advance(1, 1.5f, 20), Weather::Sunny);
    // Passing lap 1.5 moves the index on at time 30, but the weather itself follows five seconds
    // later: not yet at 34.9, but at 35.
    EXPECT_EQ(advance(1, 1.6f, 30), Weather::Sunny);
    EXPECT_EQ(m_race->weather.currentIndex, 1);
    EXPECT_EQ(advance(1, 1.7f, 34.9f), Weather::Sunny);
    EXPECT_EQ(advance(1, 1.8f, 35), Weather::HeavyRain);
}

class RatingTest : public StrategyTest {
protected:
    RatingTest() { m_race->playerCars = {1, -1}; }
    // Puts car 1 at a place counted from 0 and moves the car that stood there to the end. The
    // whole order is written anew, so earlier calls leave no trace.
    void PutAt(int position) {
        m_race->ranking.aiPosition = {0, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 1};
        std::swap(m_race->ranking.aiPosition[position], m_race->ranking.aiPosition[13]);
    }
    void Hear(const RaceEvent& event) { m_perfs.Hear(*m_race, event); }

    RacePlayerPerfs m_perfs{std::make_shared<ComputeTireStrategy>(Search(ForceWeather({Weather::Sunny}, {})))};
};

// Drive mode and boost are judged over separate spans that overlap here: the mode runs from place
// 5 to 4 and gains, the boost from 5 to 7 and loses.
TEST_F(RatingTest, FollowsThePlacesWonAndLost) {
    PutAt(5);
    Hear(OnDriveModeConfirmed{1, DriverState::TWO});
    Hear(OnBoost{1});
    PutAt(4);
    Hear(OnDriveModeConfirmed{1, DriverState::NEUTRAL});
    EXPECT_EQ(m_perfs.GetResult(RaceStatType::driverPace), 77.5f);
    PutAt(7);
    Hear(OnEndBoost{1});
    EXPECT_EQ(m_perfs.GetResult(RaceStatType::overtaking), 32.5f);
    Hear(OnGaveBoost{0, 3, true});
    EXPECT_EQ(m_perfs.GetResult(RaceStatType::overtaking), 32.5f) << "an opponent's boost";
    Hear(OnRaceFinished{1});
    // Without a loss the mark is 55, as the podium test shows. The boost took 22.5 from it; a
    // third of that is 7.5, which leaves 47.5.
    EXPECT_EQ(m_perfs.GetResult(RaceStatType::overtaking), 47.5f) << "divided by three at the finish";
    Hear(OnCarRetired{1});
    EXPECT_NEAR(m_perfs.GetResult(RaceStatType::tireManagement), 85.7f, 0.1f) << "its race was over";
}

TEST_F(RatingTest, ForgivesThePodium) {
    PutAt(5);
    Hear(OnBoost{1});
    PutAt(6);
    Hear(OnEndBoost{1});
    // Places count from 0, so this is third. The place lost during the boost then no longer lowers
    // the mark.
    PutAt(2);
    Hear(OnRaceFinished{1});
    EXPECT_EQ(m_perfs.GetResult(RaceStatType::overtaking), 55);
}

} // namespace
} // namespace torvane
