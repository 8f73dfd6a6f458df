/*
 * Runs whole practices through the ranking, one car at a time, and checks which places get a line,
 * when the tyre choice opens and how far the last car is behind.
 */
#include "race/hud/qualifying/PracticeRanking.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

TEST(PracticeRanking, ShowsWhoMatters) {
    struct Case {
        RaceMode mode;
        // One letter for each car in the order of its finish: Player, Rival or another.
        const char* order;
        std::vector<int> places;
        // After how many cars the player may choose his tyres.
        int openAfter;
    };
    // In the first case the fourth car brings the fourth line, which opens the choice. In the
    // daily one each line counts twice, so places 0 and 2 are enough after three cars, and the
    // rivals at 4 and 10 get none. "P..R" has only two lines and opens because all cars are home.
    for (const Case& c : std::vector<Case>{{RaceMode::RankedSprint, "PRPR..........", {0, 1, 2, 3, 13}, 4},
                                           {RaceMode::RankedEndurance, "..P.R..P..R...", {0, 2, 4, 7, 10, 13}, 8},
                                           // Fewer lines than it takes otherwise.
                                           {RaceMode::RankedSprint, "P..R", {0, 3}, 4},
                                           {RaceMode::DailyNormal, "..P.R..P..R...", {0, 2, 7, 13}, 3},
                                           {RaceMode::RacingEvent, "PP............", {0, 1, 2, 13}, 14},
                                           {RaceMode::RacingEvent, "....P...P.....", {0, 4, 8, 13}, 14},
                                           {RaceMode::RacingEvent, "P............P", {0, 1, 12, 13}, 14},
                                           {RaceMode::RacingEvent, "............PP", {0, 11, 12, 13}, 14}}) {
        const std::string_view order = c.order;
        PracticeRanking ranking(c.mode, static_cast<int>(order.size()));
        int openAfter = 0;
        for (size_t car = 0; car < order.size(); ++car) {
            // Asked before the car is added, so the car that opens the choice is counted too.
            if (!ranking.IsTyreChoiceOpen()) ++openAfter;
            ranking.Add(static_cast<int>(car), 50 + static_cast<float>(car), order[car] == 'P', order[car] == 'R');
        }
        std::vector<int> places;
        for (const QualifResultEntry& row : ranking.Rows()) places.push_back(row.DriverPosition);
        EXPECT_EQ(places, c.places) << c.order;
        EXPECT_EQ(openAfter, c.openAfter) << c.order;
        // Lap times are 50, 51 and so on, and the last car always has a line: of 14 cars it is 13
        // behind.
        EXPECT_EQ(ranking.Rows().back().Gap, static_cast<float>(order.size()) - 1) << c.order;
    }
}

} // namespace
} // namespace torvane
