/*
 * Checks the turning of the wheel with its default durations and ease: where it ends, how long it
 * takes, that its speed changes smoothly and that it can be cancelled. The tests drive it only
 * through its public calls, by steps of time.
 */
#include "events/rules/WheelMotion.h"

#include <cmath>
#include <gtest/gtest.h>

namespace torvane {
namespace {

// Wraps around, so that 180 and -180 count as the same yaw.
float Apart(float one, float other) { return std::abs(std::remainder(one - other, 360.0f)); }

TEST(WheelMotion, EndsWhereItIsToldAndTakesAsLongAsItsLoops) {
    WheelMotion motion;
    motion.Start();
    // Two loops, and a quarter.
    motion.Advance(1.625f);
    // 360 degrees in the first second and 450 in the other 0.625 make 810 clockwise.
    EXPECT_LT(Apart(motion.Yaw(), -90), 0.1f);
    motion.Stop(180, 3);
    EXPECT_NEAR(motion.StopDuration(), 4.875f, 0.01f);
    motion.Advance(4.8f);
    EXPECT_TRUE(motion.IsTurning());
    motion.Advance(0.1f);
    EXPECT_FALSE(motion.IsTurning());
    EXPECT_LT(Apart(motion.Yaw(), 180), 0.1f);
}

// From letting go at any moment, at any frame rate.
TEST(WheelMotion, ItsSpeedNeverJumps) {
    for (const float frame : {0.05f, 1 / 60.0f}) {
        // Lets go within the first loop, around its end and well into the even loops, as Stop
        // takes another path in each.
        for (const float held : {0.01f, 0.5f, 0.97f, 1.0f, 1.31f, 7.77f}) {
            WheelMotion motion({}, 33);
            motion.Start();
            float speed = 0;
            float time = 0;
            bool isStopping = false;
            while (motion.IsTurning()) {
                if (!isStopping && time >= held) {
                    isStopping = true;
                    motion.Stop(120, 4);
                }
                motion.Advance(frame);
                time += frame;
                if (!motion.IsTurning()) break;
                // From 0 to 720 degrees a second within one, and more slowly back.
                EXPECT_LT(std::abs(motion.Speed() - speed), 1500 * frame) << held << " at " << time;
                speed = motion.Speed();
            }
            EXPECT_LT(Apart(motion.Yaw(), 120), 0.1f) << held;
            // The speed of the last frame before it rests, as the loop ends before the 0 set by
            // Cancel is read.
            EXPECT_LT(speed, 60);
        }
    }
}

TEST(WheelMotion, TurnsTheOtherWayAndStopsAtOnce) {
    WheelMotion motion({.clockwise = false}, 10);
    motion.Start();
    motion.Advance(0.5f);
    // Half of the first loop's time turns a quarter of it: 90 degrees on from 10.
    EXPECT_LT(Apart(motion.Yaw(), 100), 0.1f);
    motion.Cancel();
    motion.Advance(1);
    EXPECT_LT(Apart(motion.Yaw(), 100), 0.1f);
    motion.Start();
    motion.Advance(1.1f);
    // The first loop is over by now, so the stop begins at once and Cancel has an end to jump to.
    motion.Stop(0, 3);
    motion.Cancel(true);
    EXPECT_LT(Apart(motion.Yaw(), 0), 0.1f);
}

} // namespace
} // namespace torvane
