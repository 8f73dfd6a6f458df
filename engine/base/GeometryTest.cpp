#include "engine/base/Color.h"
#include "engine/base/Quaternion.h"
#include "engine/base/Random.h"
#include "engine/base/Trigonometry.h"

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

TEST(Trigonometry, IsExactAllAroundTheCircle) {
    for (int i = -3000; i <= 3000; ++i) {
        const float angle = static_cast<float>(i) * 0.01f;
        const auto [sine, cosine] = SinCos(angle);
        EXPECT_NEAR(sine, std::sin(angle), 1e-7) << angle;
        EXPECT_NEAR(cosine, std::cos(angle), 1e-7) << angle;
        EXPECT_NEAR(Atan2(3 * sine, 3 * cosine), std::atan2(sine, cosine), 3e-7) << angle;
    }
    EXPECT_EQ(Atan2(0, 0), 0);
    EXPECT_FLOAT_EQ(Atan2(0, -1), std::numbers::pi_v<float>);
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
