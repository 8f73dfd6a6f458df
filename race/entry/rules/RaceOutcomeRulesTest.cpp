/*
 * Checks the rules that read a finished race: goals, tyre stints, pit stops, pace and the cause of
 * a lost duel. The outcomes are written by hand and no race is driven. IsMet looks the circuit up
 * in the shared contents, so its test holds a RaceFixture, while the others hand over plain
 * values.
 */
#include "engine/scene/World.h"
#include "race/entry/rules/RaceObjectives.h"
#include "race/entry/rules/RaceStrategy.h"
#include "race/model/RaceFixture.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using enum QuestObjective;
using enum TireType;

TEST(RaceObjectives, AreMetByWhatTheRaceWas) {
    const RaceFixture game;
    // Both drivers used push-to-pass twice, but only one stopped twice. So a goal of 2 is met for
    // WIN_RACE_PTP and missed for WIN_SPRINT_PIT.
    RaceOutcome race{.CircuitId = 17, .statistics = {.pushToPassUsed = {2, 2}, .pitstopUsed = {2, 1}}};
    race.Teams = {{.isPlayer = true, .firstCarPosition = 3, .secondCarPosition = 6}};
    // Only the first car is the player's. Its two sets of Soft are one kind, so a goal of 1 is met
    // and 2 is not; Medium and Wet belong to another car.
    race.Results = {{.IsPlayerDriver = true, .TiresUsed = {Soft, Soft}}, {.TiresUsed = {Medium, Wet}}};
    constexpr auto kRanked = RaceMode::RankedSprint;
    // With places 3 and 6, one car is in the top 3 but not both, and without a position the goal
    // fails. No best lap is noted, so BEST_LAP fails too.
    for (const auto& [goal, mode, isWon, isMet] :
         {std::tuple(RaceGoal{FINISH_RACE}, kRanked, false, true),
          std::tuple(RaceGoal{WIN_RACE}, kRanked, false, false), std::tuple(RaceGoal{WIN_SPRINT}, kRanked, true, true),
          std::tuple(RaceGoal{FINISH_ENDURANCE}, kRanked, true, false),
          std::tuple(RaceGoal{WIN_SPRINT_PIT, 2}, kRanked, true, false),
          std::tuple(RaceGoal{WIN_RACE_PTP, 2}, kRanked, true, true),
          std::tuple(RaceGoal{FINISH_TOP, 1, 3}, kRanked, false, true),
          std::tuple(RaceGoal{FINISH_TOP, 2, 3}, kRanked, false, false),
          std::tuple(RaceGoal{FINISH_TOP, 2}, kRanked, false, false),
          std::tuple(RaceGoal{FINISH_TIRES, 1}, RaceMode::RacingEvent, false, true),
          std::tuple(RaceGoal{FINISH_TIRES, 2}, RaceMode::RacingEvent, false, false),
          std::tuple(RaceGoal{FINISH_RACE}, RaceMode::RacingEvent, true, false),
          std::tuple(RaceGoal{WIN_DAILY_CLASSIC}, RaceMode::DailyNormal, true, true),
          std::tuple(RaceGoal{BEST_LAP}, kRanked, true, false)}) {
        EXPECT_EQ(IsMet(goal, race, mode, isWon), isMet) << static_cast<int>(goal.objective);
    }
    race.statistics.autoRaceTimesUsed = 1;
    EXPECT_FALSE(IsMet({FINISH_RACE_NO_FAST}, race, kRanked, true));
}

TEST(RaceStrategy, TellsTyresByLap) {
    // Laps are stored from 0, so the change in lap 4 is shown as 5. It falls at 5 / 10 = 0.5, with
    // a gap of 0.03 on either side.
    const auto stints = TellStints({.TiresUsed = {Soft, Wet}, .TiresUsedLap = {-1, 4}}, 10);
    ASSERT_EQ(stints.size(), 2u);
    EXPECT_FLOAT_EQ(stints[0].end, 0.47f);
    EXPECT_FLOAT_EQ(stints[1].begin, 0.53f);
    EXPECT_EQ(stints[1].lap, 5);
    EXPECT_EQ(TellStints({.TiresUsed = {Soft}, .TiresUsedLap = {-1}}, 10).front().end, 1);
    // One set of tyres means no stop and so no average. Three sets mean two stops, and 6 / 2 = 3.
    EXPECT_FALSE(AveragePitStop({.TiresUsed = {Soft}, .PitStopTime = 3}));
    EXPECT_EQ(AveragePitStop({.TiresUsed = {Soft, Wet, Soft}, .PitStopTime = 6}), 3);
}

TEST(RaceStrategy, NamesWhatHasCostTheDuel) {
    // The first two cars are the player's, the last two the rival's. CarIndex is set to the place
    // in the list, so that the teams' indices find their cars.
    const auto causeOf = [](const std::array<RaceResultEntry, 4>& cars) {
        RaceOutcome race;
        race.Teams = {{.isPlayer = true, .firstCarIndex = 0, .secondCarIndex = 1},
                      {.isRival = true, .firstCarIndex = 2, .secondCarIndex = 3}};
        race.Results.assign(cars.begin(), cars.end());
        for (int i = 0; i < 4; ++i) race.Results[static_cast<size_t>(i)].CarIndex = i;
        return FindDefeatCause(race);
    };
    const RaceResultEntry fresh{.FillAmount = 0.6f};
    const RaceResultEntry worn{.FillAmount = 0.05f};
    const RaceResultEntry lost{.Retired = true};
    EXPECT_EQ(causeOf({fresh, fresh, fresh, worn}), DefeatCause::Strength);
    // Worn tyres are the cause only when the player alone has them; a worn rival changes nothing.
    // In the last case a retired car goes before worn tyres.
    EXPECT_EQ(causeOf({fresh, worn, fresh, fresh}), DefeatCause::WornTyres);
    EXPECT_EQ(causeOf({fresh, worn, worn, fresh}), DefeatCause::Strength) << "both have driven so";
    EXPECT_EQ(causeOf({worn, lost, fresh, fresh}), DefeatCause::Breakdown);
}

TEST(RaceStrategy, SharesOfThePaceAreOne) {
    // A fixed seed, so each run draws the same numbers.
    Random random(1);
    for (const auto& [slow, neutral, fast, isRival] :
         {std::tuple(0.0f, 0.0f, 0.0f, true), std::tuple(10.0f, 90.0f, 0.0f, false),
          std::tuple(60.0f, 40.0f, 0.0f, true), std::tuple(4.0f, 96.0f, 0.0f, true)}) {
        const auto shares = TellPace({.IsOpponent = isRival,
                                      .DriveModeMinusTwoTime = slow,
                                      .DriveModeNeutralTime = neutral,
                                      .DriveModePlusTwoTime = fast},
                                     random);
        EXPECT_NEAR(shares[0] + shares[1] + shares[2], 1, 1e-5);
        EXPECT_GE(shares[0], 0);
        // All cases come with a fast time of 0. A fast share still has to appear for a rival who
        // drove slowly at times, but not for the player's car with its 10 of slow driving.
        EXPECT_EQ(shares[2] > 0, isRival && slow > 0) << slow;
    }
}

} // namespace
} // namespace torvane
