/*
 * Checks the text of DailyRaceTimer above and below an hour, on a label built from markup.
 */
#include "core/time/GameClock.h"
#include "events/screens/daily/DailyRaceTimer.h"
#include "ui/common/ScreenFixture.h"

namespace torvane {
namespace {

using namespace std::chrono_literals;

TEST_F(ScreenTest, DailyRaceShowsMinutesUntilItIsOver) {
    Show("<Label name='Time' size='600 60'><DailyRaceTimer/></Label>");
    for (const auto& [left, text] :
         {std::pair(11h + 2min + 30s, "11h 02m"), std::pair(4min + 7s, "04m 07s"), std::pair(7s, "00m 07s")}) {
        // The text must be written by this call itself, as no time passes before it is read.
        The<TimerRefresher>("Time").SetEndDate(Now() + left);
        EXPECT_EQ(The<Label>("Time").text, text);
    }
}

} // namespace
} // namespace torvane
