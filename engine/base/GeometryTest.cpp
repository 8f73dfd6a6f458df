/*
 * Checks rotations, the engine's own sine, cosine and arc tangent, the random generator and the
 * reading of hex colours. The maths is compared with the standard library or with a way back to
 * the input, within small tolerances. The random tests start from a fixed seed, so their counts
 * repeat from run to run and the bounds on them don't fail by chance.
 */
#include "engine/base/Color.h"
#include "engine/base/Quaternion.h"
#include "engine/base/Random.h"
#include "engine/base/Trigonometry.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

// The tolerance is absolute, and angles are compared as plain numbers: 359.9999 and 0 don't match,
// though they are nearly the same turn.
MATCHER_P(NearVector, expected, "") { return Distance(arg, expected) < 1e-3f; }

TEST(Quaternion, AnglesTurnTheWorldsWay) {
    EXPECT_THAT(Quaternion::FromEuler({0, 90, 0}) * Vector3(0, 0, 1), NearVector(Vector3(1, 0, 0)));
    EXPECT_THAT(Quaternion::FromEuler({90, 0, 0}) * Vector3(0, 0, 1), NearVector(Vector3(0, -1, 0)));
    // Angles must come back as given and not as an equal turn: 350 stays 350, where -10 would turn
    // just as far.
    for (const Vector3 angles : {Vector3{20, 250, 40}, {350, 10, 0}, {90, 30, 0}, {270, 200, 0}}) {
        const Quaternion rotation = Quaternion::FromEuler(angles);
        EXPECT_THAT(rotation.ToEuler(), NearVector(angles));
        EXPECT_NEAR(Angle(Quaternion::LookAlong(rotation * Vector3{0, 0, 1}, rotation * Vector3{0, 1, 0}), rotation), 0,
                    0.1);
    }
}

TEST(Trigonometry, IsExactAllAroundTheCircle) {
    // From -30 to 30 radians, more than four full turns each way. Counting in whole steps keeps
    // rounding errors from adding up.
    for (int i = -3000; i <= 3000; ++i) {
        const float angle = static_cast<float>(i) * 0.01f;
        const auto [sine, cosine] = SinCos(angle);
        EXPECT_NEAR(sine, std::sin(angle), 1e-7) << angle;
        EXPECT_NEAR(cosine, std::cos(angle), 1e-7) << angle;
        // The factor 3 shows that only the direction counts, not the length. The angle itself
        // can't be the expected value, since beyond half a turn it comes back wrapped.
        EXPECT_NEAR(Atan2(3 * sine, 3 * cosine), std::atan2(sine, cosine), 3e-7) << angle;
    }
    EXPECT_EQ(Atan2(0, 0), 0);
    EXPECT_FLOAT_EQ(Atan2(0, -1), std::numbers::pi_v<float>);
}

TEST(Random, RepeatsItselfOnEveryMachine) {
    Random random(7);
    // A braced list evaluates its items from left to right, so the draws happen in the order
    // written. As arguments of a function call they would have no fixed order.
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

TEST(Random, PicksAsOftenAsTheWeightSays) {
    Random random(7);
    std::map<int, int> wholes;
    std::map<float, int> parts;
    const std::vector<int> weights{0, 1, -5, 3, 0};
    const std::vector<float> shares{0, 0.1f, -5, 0.3f, 0};
    for (int i = 0; i < 40000; ++i) {
        ++wholes[*random.PickByWeight(weights, std::identity())];
        ++parts[*random.PickByWeight(shares, std::identity())];
    }
    // Weights 1 and 3 give the first a quarter of 40000 draws, 10000, with 400 to spare either
    // way. ElementsAre also rules out further keys, so an item of weight 0 or -5 must never be
    // drawn.
    EXPECT_THAT(wholes, testing::ElementsAre(testing::Pair(1, testing::AllOf(testing::Gt(9600), testing::Lt(10400))),
                                             testing::Pair(3, testing::_)));
    EXPECT_THAT(parts, testing::ElementsAre(testing::Pair(0.1f, testing::AllOf(testing::Gt(9600), testing::Lt(10400))),
                                            testing::Pair(0.3f, testing::_)));
    EXPECT_EQ(random.PickByWeight(std::vector{0, -1}, std::identity()), nullptr);
    const int only = 1;
    // From a list of pointers comes the pointer itself, not the address of its place in the list.
    EXPECT_EQ(random.PickByWeight(std::vector{&only}, [](const int* weight) { return *weight; }), &only);
}

TEST(Random, ShufflesIntoEveryOrder) {
    Random random(7);
    const std::vector<int> list{1, 2, 3};
    std::map<std::vector<int>, int> orders;
    for (int i = 0; i < 6000; ++i) ++orders[random.Shuffle(list)];
    EXPECT_EQ(orders.size(), 6u);
    for (const auto& [order, times] : orders) {
        EXPECT_THAT(order, testing::UnorderedElementsAre(1, 2, 3));
        EXPECT_NEAR(times, 1000, 150);
    }
    // The second argument limits the length: a negative one counts as 0, one beyond the end as the
    // whole list.
    EXPECT_EQ(random.Shuffle(list, 2).size(), 2u);
    EXPECT_EQ(random.Shuffle(list, -1).size(), 0u);
    EXPECT_EQ(random.Shuffle(list, 10).size(), 3u);
    EXPECT_THROW(random.Pick(std::vector<int>()), std::out_of_range);
    EXPECT_THAT(list, testing::Contains(random.Pick(list)));
    EXPECT_EQ(random.Value(), Random(7).Value()) << "picks and shuffles leave the other draws alone";
}

TEST(Color, ReadsHexDigits) {
    EXPECT_EQ(Color::FromHex("#F00"), (Color{1, 0, 0, 1}));
    EXPECT_EQ(Color::FromHex("0000FF00"), (Color{0, 0, 1, 0}));
    EXPECT_EQ(Color::FromHex("#12345"), std::nullopt);
    // Three characters would fit the short form, but "r" is no hex digit.
    EXPECT_EQ(Color::FromHex("red"), std::nullopt);
}

} // namespace
} // namespace torvane
