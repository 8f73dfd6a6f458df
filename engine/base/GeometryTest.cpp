#include "engine/base/Color.h"
#include "engine/base/Quaternion.h"
#include "engine/base/Random.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

MATCHER_P(NearVector, expected, "") { return Distance(arg, expected) < 1e-3f; }

TEST(Quaternion, AnglesTurnTheWorldsWay) {
    EXPECT_THAT(Quaternion::FromEuler({0, 90, 0}) * Vector3(0, 0, 1), NearVector(Vector3(1, 0, 0)));
    EXPECT_THAT(Quaternion::FromEuler({90, 0, 0}) * Vector3(0, 0, 1), NearVector(Vector3(0, -1, 0)));
    for (const Vector3 angles : {Vector3{20, 250, 40}, {350, 10, 0}, {90, 30, 0}, {270, 200, 0}}) {
        const Quaternion rotation = Quaternion::FromEuler(angles);
        EXPECT_THAT(rotation.ToEuler(), NearVector(angles));
        EXPECT_NEAR(Angle(Quaternion::LookAlong(rotation * Vector3{0, 0, 1}, rotation * Vector3{0, 1, 0}), rotation), 0,
                    0.1);
    }
}

TEST(Random, RepeatsItselfOnEveryMachine) {
    Random random(7);
    const std::vector<int> drawn{random.Range(0, 1000), random.Range(-5, 5), random.Range(3, 3), random.Range(0, 1000)};
    EXPECT_THAT(drawn, testing::ElementsAre(296, 4, 3, 409));
    float low = 1;
    float high = 0;
    for (int i = 0; i < 100000; ++i) {
        const float value = random.Value();
        low = std::min(low, value);
        high = std::max(high, value);
    }
    EXPECT_NEAR(low, 0, 1e-3);
    EXPECT_NEAR(high, 1, 1e-3);
}

TEST(Color, ReadsHexDigits) {
    EXPECT_EQ(Color::FromHex("#F00"), (Color{1, 0, 0, 1}));
    EXPECT_EQ(Color::FromHex("0000FF00"), (Color{0, 0, 1, 0}));
    EXPECT_EQ(Color::FromHex("#12345"), std::nullopt);
    EXPECT_EQ(Color::FromHex("red"), std::nullopt);
}

} // namespace
} // namespace torvane
