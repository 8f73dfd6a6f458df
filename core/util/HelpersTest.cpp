#include "core/util/ETween.h"
#include "core/util/EnumerableExtension.h"
#include "core/util/Extensions.h"
#include "core/util/SpeedString.h"
#include "engine/scene/World.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::IsEmpty;
using testing::SizeIs;
using testing::UnorderedElementsAre;

TEST(Helpers, PicksComeFromTheSourceEachOnce) {
    World world;
    const int before = Random(world.random).Range(0, 1000000);
    const std::vector<int> source{1, 2, 3};
    EXPECT_THAT(PickRandom(source, 10), UnorderedElementsAre(1, 2, 3));
    EXPECT_THAT(PickRandom(source, 2), SizeIs(2));
    EXPECT_THAT(PickRandom(source, -1), IsEmpty());
    EXPECT_THROW(PickRandom(std::vector<int>()), std::out_of_range);
    EXPECT_EQ(world.random.Range(0, 1000000), before) << "the game's own chance was used";

    std::map<std::vector<int>, int> orders;
    for (int i = 0; i < 300; ++i) ++orders[Shuffle(source)];
    EXPECT_THAT(orders, SizeIs(6));
}

TEST(Helpers, NumbersAreCompared) {
    EXPECT_TRUE(AlmostEquals(1.0f, 1.05f, 0.1f));
    EXPECT_FALSE(AlmostEquals(3, 5, 2)) << "the difference itself is too much";
    EXPECT_FALSE(AlmostEquals(INT32_MIN, INT32_MAX, 2));
    EXPECT_TRUE(AlmostEqualsOrSuperior(2, 1, 0.1f));
    EXPECT_FALSE(AlmostEqualsOrSuperior(1, 2, 0.1f));
}

TEST(Helpers, StepsComeAsFarAtEveryFrameRate) {
    World world;
    const auto after = [&](int frames) {
        float value = 8;
        for (int i = 0; i < frames; ++i) {
            world.Advance(0.2 / frames);
            value = ETween::Step(value, 0.0f, 5);
        }
        return value;
    };
    EXPECT_NEAR(after(1), 8 / std::exp(1.0f), 0.001f);
    EXPECT_NEAR(after(10), after(1), 0.001f);
    EXPECT_EQ(ETween::Step(Vector3{1, 2, 3}, {5, 5, 5}, 0), Vector3(1, 2, 3));

    world.Advance(0.02);
    const Quaternion turned = Quaternion::FromEuler({0, 90, 0});
    EXPECT_LT(Angle(ETween::Step(Quaternion(), turned, 10000), turned), 0.1f);
    const float half = Angle(ETween::Step(Quaternion(), turned, std::log(2.0f) / 0.02f), turned);
    EXPECT_NEAR(half, 45, 0.1f);
}

TEST(Helpers, SpeedStringsKeepToTheirRoom) {
    SpeedString text(11);
    for (const auto& [number, written] :
         std::map<int32_t, std::string>{{0, "0"}, {-5, "-5"}, {1000, "1000"}, {INT32_MIN, "-2147483648"}}) {
        text.Clear();
        text.Append(number);
        EXPECT_EQ(text.Text(), written);
    }
    const char* const room = text.Text().data();
    text.Clear();
    text.Append("ééééééééééé");
    EXPECT_EQ(text.Text().data(), room) << "characters are counted, not bytes";
    EXPECT_THROW(text.Append(7), std::length_error);
}

} // namespace
} // namespace torvane
