/*
 * Drives a car out of a garage in steps of 0.02 s and checks that it waits, turns into the lane
 * without swinging too wide, and comes to rest.
 */
#include "race/sim/RacingTrackService.h"
#include "race/view/cars/CarSimpleMove.h"

#include <gtest/gtest.h>

namespace torvane {
namespace {

TEST(CarSimpleMove, DrivesOutOfAGarageIntoTheLane) {
    // Straight out along the world's z, then to the right.
    CarSimpleMove car({{0, 0}, {0, 8}, {4, 12}, {25, 12}}, 0, 0.5f);
    // That is 0.48 s, just short of the wait of 0.5 s.
    for (int i = 0; i < 24; ++i) car.Run(0.02f);
    EXPECT_EQ(car.Car().velocity, Vector2()) << "it still waits";

    float time = 0;
    float farthest = 0;
    for (; !car.HasArrived() && time < 20; time += 0.02f) {
        car.Run(0.02f);
        // Back on the world's ground, y is the way out of the garage; the lane's middle is at 12.
        farthest = std::max(farthest, GroundOf(car.Car().position).y);
        EXPECT_LE(std::abs(car.Car().steerAngle), 0.5f);
    }
    EXPECT_LT(time, 8);
    EXPECT_LT(farthest, 15) << "it must not hit the pit wall";
    // Ten seconds more, as the car only begins to brake when it arrives.
    for (int i = 0; i < 500; ++i) car.Run(0.02f);
    const Vector2 place = car.Car().position;
    car.Run(0.02f);
    EXPECT_EQ(car.Car().position, place) << "it stands at the end";
}

} // namespace
} // namespace torvane
