/*
 * Checks laps, ranking, retirements and results on a small race of four cars over two laps. Some
 * tests drive the whole simulation until a time or an event count is reached. Others set the
 * distances by hand and call GetNextPosition directly, so that the outcome of a single step can be
 * predicted. What happened is read from the race's event list, which collects over the whole test,
 * and from the ranking.
 */
#include "race/sim/Grid.h"
#include "race/sim/Progress.h"
#include "race/sim/SimulationFixture.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;

class ProgressTest : public testing::Test {
protected:
    std::unique_ptr<Race> m_race = MakeRace(SimulationContent(), 17, 4, 2);

    // Keeps the order in which the events were sent, which the tests use as the order of arrival.
    template <class Event>
    std::vector<Event> All() const {
        std::vector<Event> found;
        for (const RaceEvent& event : m_race->events) {
            if (const auto* match = std::get_if<Event>(&event)) found.push_back(*match);
        }
        return found;
    }
    // Cut to the cars in the race, as the array has room for more.
    std::vector<int> Order() const {
        return {m_race->ranking.aiPosition.begin(), m_race->ranking.aiPosition.begin() + m_race->CarCount};
    }
    void RunUntil(float seconds) {
        while (m_race->time < seconds) RaceSimulator(*m_race).Update();
    }
    // The car has passed the end of its lap by a little.
    void PutAtEndOfLap(int car, float raceDistance) {
        // Leaves less than nothing of the lap, so the next step completes it. With one of two laps
        // already counted, that finishes the car's race.
        m_race->progress[car].progressDistance = m_race->track->LapEnd(1) + 0.5f;
        m_race->progress[car].carProgressDistance = raceDistance;
        m_race->progress[car].currentLapNb = 1;
    }
};

TEST_F(ProgressTest, CountsLapsAndReportsEveryCarOnce) {
    while (m_race->ranking.carsCompleted < 4) RaceSimulator(*m_race).Update();
    const std::vector<OnCarResult> results = All<OnCarResult>();
    ASSERT_EQ(results.size(), 4);
    for (int position = 0; position < 4; ++position) {
        const OnCarResult& result = results[position];
        const CarProgress& car = m_race->progress[result.indexCar];
        EXPECT_EQ(result.position, position);
        EXPECT_EQ(car.currentLapNb, 2);
        EXPECT_NEAR(result.raceTime, car.lapTimes[0] + car.lapTimes[1], 1e-3);
        // totalTime is the gap to the winner for everyone but the winner, who has his full time
        // there.
        EXPECT_NEAR(result.totalTime, position == 0 ? result.raceTime : result.raceTime - results[0].raceTime, 1e-3);
    }
    EXPECT_THAT(std::vector({results[0].points, results[1].points, results[2].points, results[3].points}),
                ElementsAre(25, 22, 20, 18));
    // Four cars with two laps each.
    EXPECT_EQ(All<OnLapDone>().size(), 8);
    EXPECT_EQ(All<OnRaceFinished>().size(), 4);
    // Ten for each car and lap.
    EXPECT_NEAR(All<OnReachedCarGapSector>().size(), 80, 8);
}

TEST_F(ProgressTest, EqualCarsQualifyWithTimesOfTheirOwn) {
    m_race->state = RacingState::FREEPRACTICE;
    m_race->rules.switches.NoDetection = m_race->rules.switches.NoOffset = true;
    PlaceForQualifying(*m_race);
    // Practice arrivals don't raise carsCompleted, so the loop below waits for their events
    // instead.
    RaceSimulator(*m_race).SetLapNumber(1);
    while (All<OnFreePracticeFinished>().size() < 4) RaceSimulator(*m_race).Update();
    float last = 0;
    for (const OnFreePracticeFinished& arrival : All<OnFreePracticeFinished>()) {
        const float time = m_race->progress[arrival.indexCar].lapTimes[0];
        // A little less than the 0.0007 s that separates equal arrivals, which leaves room for
        // rounding.
        EXPECT_GT(time, last + 0.0005f);
        last = time;
    }
}

// Cars are followed by index, so car 1 completes its lap before car 3 and takes first place.
// Sorting then only concerns cars 2 and 0.
TEST_F(ProgressTest, WhoCrossesTheLineFirstWins) {
    // Car 2 leads by the way driven, but cars 3 and 1 are over the line.
    m_race->progress[2].carProgressDistance = 9200;
    PutAtEndOfLap(3, 9100);
    PutAtEndOfLap(1, 9150);
    GetNextPosition(*m_race, RaceSimulator::STEP);
    EXPECT_THAT(Order(), ElementsAre(1, 3, 2, 0));
    // A further step must neither let car 2 pass the finished ones by its longer way nor report
    // them again.
    GetNextPosition(*m_race, RaceSimulator::STEP);
    EXPECT_THAT(Order(), ElementsAre(1, 3, 2, 0));
    EXPECT_EQ(All<OnCarResult>().size(), 2);
}

TEST_F(ProgressTest, RetiredCarsRankBehindAllOthers) {
    RetireCar(*m_race, 0, RetirementType::BROKEN);
    RetireCar(*m_race, 2, RetirementType::NOGAS);
    GetNextPosition(*m_race, RaceSimulator::STEP);
    EXPECT_THAT(Order(), ElementsAre(1, 3, 0, 2));
    // Places count on from the four cars, so they differ from the slots 2 and 3 that the two hold
    // in the order above.
    EXPECT_EQ(GetPositionByIndex(*m_race, 0), 4);
    EXPECT_EQ(GetPositionByIndex(*m_race, 2), 5);
    EXPECT_EQ(GetPositionByIndex(*m_race, 3), 1);
}

TEST_F(ProgressTest, TheRaceEndsTwoSecondsAfterThePlayersLastCar) {
    m_race->playerCars = {0, 1};
    RunUntil(70);
    // One player's car is left, so no countdown may start, and five seconds later the race still
    // runs.
    RetireCar(*m_race, 0, RetirementType::BROKEN);
    RunUntil(75);
    EXPECT_EQ(m_race->ranking.carsCompleted, 1);
    RetireCar(*m_race, 1, RetirementType::BROKEN);
    // Just before and just after the two seconds are over: first only the two retirements count,
    // then the other two cars are finished as well.
    RunUntil(76.9f);
    EXPECT_EQ(m_race->ranking.carsCompleted, 2);
    RunUntil(77.1f);
    EXPECT_EQ(m_race->ranking.carsCompleted, 4);
    EXPECT_EQ(All<OnPlayerCarsRetired>().size(), 1);

    const std::vector<OnCarResult> results = All<OnCarResult>();
    ASSERT_EQ(results.size(), 4);
    // Likely times: two laps for the winner, some seconds more for the next one.
    EXPECT_EQ(results[2].position, 0);
    EXPECT_NEAR(results[2].totalTime, 2 * m_race->progress[results[2].indexCar].lapTimes[0], 5);
    EXPECT_EQ(results[3].position, 1);
    EXPECT_THAT(results[3].totalTime, testing::AllOf(testing::Ge(3), testing::Le(6)));
}

TEST_F(ProgressTest, SkippingTheRaceKeepsWhatIsDecided) {
    PutAtEndOfLap(2, 9100);
    m_race->progress[2].lapTimes[0] = 50;
    m_race->progress[2].carLapTimer = 49;
    GetNextPosition(*m_race, RaceSimulator::STEP);
    // The second call must add nothing, which the count of four results confirms.
    FinishRace(*m_race);
    FinishRace(*m_race);
    const std::vector<OnCarResult> results = All<OnCarResult>();
    ASSERT_EQ(results.size(), 4);
    EXPECT_EQ(results[0].indexCar, 2);
    // The sum of 50 and 49 is exact because the clocks advance only after the lap has been closed.
    EXPECT_EQ(results[0].totalTime, 99);
    for (int position = 1; position < 4; ++position) {
        // From the third car on, the difference of two gaps to the winner gives the distance in
        // time to the car ahead.
        const float gap = results[position].totalTime - (position == 1 ? 0 : results[position - 1].totalTime);
        EXPECT_THAT(gap, testing::AllOf(testing::Ge(3), testing::Le(6))) << position;
    }
}

TEST_F(ProgressTest, ReportsTheRankingAtMostEveryThreeQuartersOfASecond) {
    const auto reports = [&] { return All<OnRacingPositionDifferent>().size(); };
    RunUntil(1);
    EXPECT_EQ(reports(), 1);
    // Both changes come too soon after the first report and are held back. Once the time is up,
    // one report follows with the latest order, so the short lead of car 3 is never reported.
    for (const int leader : {3, 2}) {
        m_race->progress[leader].carProgressDistance += 500;
        GetNextPosition(*m_race, RaceSimulator::STEP);
    }
    EXPECT_EQ(reports(), 1);
    RunUntil(1.6f);
    EXPECT_EQ(reports(), 2);
    EXPECT_EQ(All<OnRacingPositionDifferent>().back().aiPositions[0], 2);
}

} // namespace
} // namespace torvane
