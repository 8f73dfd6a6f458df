/*
 * Checks the league, the division and the floor that a ladder gives for points on both sides of
 * its borders.
 */
#include "core/kinds/LeagueLadder.h"

#include <gtest/gtest.h>

namespace torvane {
namespace {

TEST(LeagueLadder, LeadsFromRookieToTheTop) {
    // The lists stand for leagues 5 to 2, and the top league has none. A division ends just below
    // its number: 124 points are still in division 2 of league 5, while 125 are in division 1 and
    // 250 in league 4. The floor stays at 250 up to 599 points and rises to 600 with league 3.
    const LeagueLadder ladder({{125, 250}, {400, 500, 600}, {700}, {800}});
    for (const auto& [points, league, division, floor] : std::vector<std::array<int32_t, 4>>{{0, 5, 2, 0},
                                                                                             {124, 5, 2, 0},
                                                                                             {125, 5, 1, 0},
                                                                                             {249, 5, 1, 0},
                                                                                             {250, 4, 3, 250},
                                                                                             {599, 4, 1, 250},
                                                                                             {600, 3, 1, 600},
                                                                                             {799, 2, 1, 700},
                                                                                             {5000, 1, 1, 800}}) {
        EXPECT_EQ(ladder.PlaceOf(points), (LeagueLadder::Place{league, division})) << points;
        EXPECT_EQ(ladder.FloorOf(points), floor) << points;
    }
}

} // namespace
} // namespace torvane
