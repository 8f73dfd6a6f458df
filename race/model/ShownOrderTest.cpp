/*
 * Drives one ShownOrder through a row of orders that build on each other, so the checks depend on
 * their sequence.
 */
#include "race/model/ShownOrder.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

TEST(ShownOrder, APlaceCountsOnceItHasHeldOrIsFinal) {
    const auto race = std::make_unique<Race>();
    race->CarCount = 3;
    ShownOrder shown({0, 1, 2});
    // Drives on for so many steps of a tenth of a second, in each order in turn.
    const auto drive = [&](int steps, const std::vector<RaceOrder>& orders) {
        for (int step = 0; step < steps; ++step) {
            race->ranking.aiPosition = orders[static_cast<size_t>(step) % orders.size()];
            shown.Follow(*race, 0.1f);
        }
        return std::vector(shown.Cars().begin(), shown.Cars().begin() + race->CarCount);
    };
    using testing::ElementsAre;
    // The lead changes with each step, so neither car gathers more than 0.1 seconds.
    EXPECT_THAT(drive(30, {{1, 0, 2}, {0, 1, 2}}), ElementsAre(0, 1, 2)) << "side by side";
    EXPECT_THAT(drive(3, {{1, 0, 2}}), ElementsAre(0, 1, 2));
    // Three more steps bring the lead from 0.3 to 0.6 seconds, past the half second needed.
    EXPECT_THAT(drive(3, {{1, 0, 2}}), ElementsAre(1, 0, 2));
    EXPECT_EQ(shown.PassedBy(*race, 1), 0);
    EXPECT_EQ(shown.PassedBy(*race, 0), -1);
    race->cars[0].pitstop = true;
    EXPECT_EQ(shown.PassedBy(*race, 1), -1) << "it stops";
    // Car 2 leads both others for 0.6 seconds, while 0 and 1 keep their shown order.
    EXPECT_THAT(drive(6, {{2, 0, 1}, {2, 1, 0}}), ElementsAre(2, 1, 0)) << "past two who fight on";
    race->progress[0].finish = true;
    // Car 0 has finished, so a single step is enough.
    EXPECT_THAT(drive(1, {{0, 2, 1}}), ElementsAre(0, 2, 1));
}

} // namespace
} // namespace torvane
