/*
 * Checks the widening at angles around a car that is itself moved and turned, so that only the
 * angle between car and camera can matter.
 */
#include "garage/cars/SideLens.h"

#include <gtest/gtest.h>

namespace torvane {
namespace {

TEST(SideLens, GrowsWhereACarIsLong) {
    const Pose car{.position = {3, 0, 1}, .rotation = Quaternion::AroundAxis({0, 1, 0}, -28)};
    const auto from = [&car](float degrees, float least = 0) {
        return SideLens(car, car.ToOuter(Quaternion::AroundAxis({0, 1, 0}, degrees) * Vector3{0, 3, 10}), least);
    };
    // The sine of 28 degrees is about 0.47, still below where widening begins.
    for (const float corner : {0.0f, 28.0f, -28.0f, 180.0f}) EXPECT_FLOAT_EQ(from(corner), 1) << corner;
    // The sine of 68 degrees is about 0.93, past where it is complete.
    for (const float side : {90.0f, -68.0f, 112.0f}) EXPECT_FLOAT_EQ(from(side), from(90)) << side;
    EXPECT_GT(from(90), 1.2f);
    EXPECT_GT(from(45), 1);
    EXPECT_LT(from(45), from(90));
    EXPECT_FLOAT_EQ(from(0, 1), from(90)) << "once around the car";
}

} // namespace
} // namespace torvane
