/*
 * Compares the clock's time before and after two seconds of world time, then once more with a
 * bonus of one day and three hours set in the debug options.
 */
#include "core/config/DebugOptions.h"
#include "core/time/GameClock.h"

#include <gtest/gtest.h>

namespace torvane {
namespace {

TEST(GameClock, RunsOnByItselfAndIsPutForwardByStaff) {
    World world;
    GameClock clock;
    const DateTime start = clock.GetTime();
    world.AdvanceFor(2);
    EXPECT_NEAR(std::chrono::duration<double>(clock.GetTime() - start).count(), 2, 0.1);
    DebugOptions::Current().BonusDays = 1;
    DebugOptions::Current().BonusHours = 3;
    // One day and three hours are 27; the two seconds already gone carry the difference past it.
    EXPECT_GT(clock.GetTime() - start, std::chrono::hours(27));
}

} // namespace
} // namespace torvane
