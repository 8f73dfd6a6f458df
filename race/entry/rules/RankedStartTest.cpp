/*
 * Checks the charge at the start of a ranked race and the cups per league. Points and category
 * cups are compared separately, because the league's floor limits only the points.
 */
#include "player/PlayerFixture.h"
#include "player/races/RaceMemory.h"
#include "player/time/ActivitiesService.h"
#include "race/entry/rules/RankedStart.h"
#include "race/model/RaceTicket.h"

namespace torvane {
namespace {

TEST_F(PlayerTest, ARankedRaceBeginsAsIfItWereLost) {
    RaceMemory& memory = player.Part<RaceMemory>();
    Start();
    // The first two rows stop at the floors 0 and 500 while the category still pays its 20. The
    // third loses 30 on both sides; in the last, 40 points go but only the 37 cups there are.
    for (const auto& [points, category, pointsLeft, cupsLeft] :
         {std::tuple(0, 0, 0, 17), std::tuple(505, 0, 500, 17), std::tuple(900, 1, 870, 7),
          std::tuple(900, 4, 860, 0)}) {
        user.SetLeaguePoints(points);
        memory.LpPerCategory = {37, 37, 37, 37, 37};
        memory.TotalRankedRaces = 7;
        System<RaceTicket>() = {.category = category};
        ChargeRankedStart();
        EXPECT_EQ(user.LeaguePoints(), pointsLeft) << points << " in " << category;
        EXPECT_EQ(memory.InRaceLeaguePoints, points - pointsLeft);
        EXPECT_EQ(memory.LpPerCategory[static_cast<size_t>(category)], cupsLeft);
        EXPECT_EQ(memory.TotalRankedRaces, 8);
    }
    // An empty list grows to five zeros, and a stake of 0 is taken.
    memory.LpPerCategory = {};
    System<RaceTicket>() = {.mode = RaceMode::RankedEndurance, .category = 2};
    ChargeRankedStart();
    EXPECT_EQ(memory.LpPerCategory, std::vector<int32_t>(5)) << "nobody owes cups";
}

TEST_F(PlayerTest, HigherLeaguesHaveTheirOwnCups) {
    Start();
    System<ActivitiesService>().CupsPerLeague = {.loseCups = {-5, -4, -3, -2, -1}, .winCups = {50, 40, 30, 20, 10}};
    // The expected cups step as the lists do when read from their end: 10, 20, 50 for wins and -1,
    // -2, -5 for losses.
    for (const auto& [points, won, lost] :
         {std::tuple(0, 50, -21), std::tuple(500, 60, -22), std::tuple(3500, 90, -25)}) {
        user.SetLeaguePoints(points);
        EXPECT_EQ(CupsOfRace(false, 0, true), won) << points;
        EXPECT_EQ(CupsOfRace(true, 0, false), lost) << points;
    }
}

} // namespace
} // namespace torvane
