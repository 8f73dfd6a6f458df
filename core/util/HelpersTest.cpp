/*
 * Checks the small helpers one by one: comparisons, steps towards a target, texts of fixed room,
 * orders and selections, pools, weeks and encryption. Most cases lie at an edge, such as the
 * smallest integer, a full buffer, a text of exactly one block or a date near New Year. The tests
 * that need frame time, scene objects or settings make a world of their own first.
 */
#include "core/util/DateHelperTool.h"
#include "core/util/ETween.h"
#include "core/util/EncryptionTool.h"
#include "core/util/Extensions.h"
#include "core/util/ObjectPool.h"
#include "core/util/Permutations.h"
#include "core/util/SpeedString.h"
#include "core/util/StaticString.h"
#include "engine/base/Format.h"
#include "engine/platform/Settings.h"
#include "engine/scene/World.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;

TEST(Helpers, NumbersAreCompared) {
    EXPECT_TRUE(AlmostEquals(1.0f, 1.05f, 0.1f));
    EXPECT_FALSE(AlmostEquals(3, 5, 2)) << "the difference itself is too much";
    // The difference doesn't fit into 32 bits, so it has to be taken in 64.
    EXPECT_FALSE(AlmostEquals(INT32_MIN, INT32_MAX, 2));
    EXPECT_TRUE(AlmostEqualsOrSuperior(2, 1, 0.1f));
    EXPECT_FALSE(AlmostEqualsOrSuperior(1, 2, 0.1f));
}

TEST(Helpers, StepsComeAsFarAtEveryFrameRate) {
    World world;
    const auto after = [&](int frames) {
        float value = 8;
        for (int i = 0; i < frames; ++i) {
            // The same 0.2 seconds in all, cut into so many frames.
            world.Advance(0.2 / frames);
            value = ETween::Step(value, 0.0f, 5);
        }
        return value;
    };
    // The rate 5 over 0.2 seconds gives an exponent of 1, which leaves 8 / e, about 2.94, in one
    // frame as in ten.
    EXPECT_NEAR(after(1), 8 / std::exp(1.0f), 0.001f);
    EXPECT_NEAR(after(10), after(1), 0.001f);
    // At the rate 0 the whole way is left, and the value stays where it is.
    EXPECT_EQ(ETween::Step(Vector3{1, 2, 3}, {5, 5, 5}, 0), Vector3(1, 2, 3));

    world.Advance(0.02);
    const Quaternion turned = Quaternion::FromEuler({0, 90, 0});
    EXPECT_LT(Angle(ETween::Step(Quaternion(), turned, 10000), turned), 0.1f);
    // Over a frame of 0.02 seconds this rate leaves exp(-ln 2), one half, and so 45 of the 90
    // degrees.
    const float half = Angle(ETween::Step(Quaternion(), turned, std::log(2.0f) / 0.02f), turned);
    EXPECT_NEAR(half, 45, 0.1f);
}

TEST(Helpers, SpeedStringsKeepToTheirRoom) {
    // Just enough for the longest number, -2147483648 with its sign.
    SpeedString text(11);
    for (const auto& [number, written] :
         std::map<int32_t, std::string>{{0, "0"}, {-5, "-5"}, {1000, "1000"}, {INT32_MIN, "-2147483648"}}) {
        text.Clear();
        text.Append(number);
        EXPECT_EQ(text.Text(), written);
    }
    // The address is kept to show that the longer text, with two bytes to a character, finds its
    // place without a new buffer.
    const char* const room = text.Text().data();
    text.Clear();
    text.Append("ééééééééééé");
    EXPECT_EQ(text.Text().data(), room) << "characters are counted, not bytes";
    // The room is full by now, so a single digit is too much.
    EXPECT_THROW(text.Append(7), std::length_error);
}

TEST(Helpers, StaticStringsKeepTheirWidth) {
    using enum StaticString::CharAlignment;
    struct Case {
        size_t size;
        StaticString::CharAlignment alignment;
        int32_t value;
        std::string text;
    };
    // Short numbers are filled with spaces on the side away from the alignment. Long ones keep
    // their first characters on either side: 12345 in a field of three leaves 123.
    for (const auto& [size, alignment, value, text] : std::vector<Case>{{5, Left, 42, "42   "},
                                                                        {5, Right, -42, "  -42"},
                                                                        {3, Left, 0, "0  "},
                                                                        {3, Right, 12345, "123"},
                                                                        {3, Left, -12345, "-12"}}) {
        StaticString field(size);
        field.Alignment = alignment;
        // A number that fills every one of the fields goes first, to show that nothing of it is
        // left behind by the next.
        field.Set(-987654321);
        field.Set(value);
        EXPECT_EQ(field.Value(), text);
    }
}

TEST(Helpers, OrdersAndSelectionsAreAllVisited) {
    std::vector<char> items{'x', 'y', 'z'};
    std::vector<std::string> orders;
    const auto note = [&](const std::vector<char>& order) {
        orders.emplace_back(order.begin(), order.end());
        return false;
    };
    EXPECT_FALSE(Permutations::ForAllPermutation(items, note));
    // Each order comes from the one before by a single exchange, hence this sequence and not the
    // alphabetical one.
    EXPECT_THAT(orders, ElementsAre("xyz", "yxz", "zxy", "xzy", "yzx", "zyx"));
    // The items still stand as zyx from the run before; x comes to the front at the third order,
    // and the search stops there.
    EXPECT_TRUE(Permutations::ForAllPermutation(items, [](const auto& order) { return order.front() == 'x'; }));

    using List = std::vector<int>;
    // The selections follow the rising bit patterns 011, 101 and 110, where the lowest bit stands
    // for the first element.
    EXPECT_THAT(Permutations::ItemCombinations(List{1, 2, 3}, 2, 2), ElementsAre(List{1, 2}, List{1, 3}, List{2, 3}));
    // The pattern 0 is the empty selection, which a minimum of 0 lets in; both elements together
    // exceed the maximum.
    EXPECT_THAT(Permutations::ItemCombinations(List{1, 2}, 0, 1), ElementsAre(List{}, List{1}, List{2}));
}

TEST(Helpers, PoolsHandOutAgainWhatCameBack) {
    World world;
    const auto tile = std::make_shared<const Template>("Tile", "<PooledObject name='Tile'/>");
    auto& first = PooledObject::GetPooledInstance<PooledObject>(tile);
    auto& second = PooledObject::GetPooledInstance<PooledObject>(tile);
    EXPECT_NE(&first, &second);
    // The first goes back last, and so it has to be the next one handed out.
    second.ReturnToPoot();
    first.ReturnToPoot();
    EXPECT_FALSE(first.Object().IsActive());
    EXPECT_EQ(&ObjectPool::GetPool(tile).GetObject(), &first);
    EXPECT_TRUE(first.Object().IsActive());
    // The second still waits in the pool when it is destroyed, while the first is in use, so the
    // pool has to make a new copy.
    DestroyNow(second.Object());
    EXPECT_TRUE(ObjectPool::GetPool(tile).GetObject().Exists()) << "one that ended meanwhile is forgotten";
}

TEST(Helpers, WeeksBeginOnMonday) {
    // Near New Year a date can belong to the neighbouring year's weeks: 2024-12-31 is a Tuesday,
    // its Thursday is 2025-01-02, and so it lies in week 1.
    for (const auto& [date, week] : std::map<std::string, int>{
             {"2021-01-01", 53}, {"2021-01-04", 1}, {"2024-12-31", 1}, {"2026-12-31", 53}, {"2026-06-17", 25}}) {
        EXPECT_EQ(DateHelperTool::GetIso8601WeekOfYear(*ParseDate(date)), week) << date;
    }
    // With Sunday given, the two dates run from Monday the 4th to Sunday the 10th.
    const auto first = DateHelperTool::FirstDateOfWeek(2021, 1, std::chrono::Sunday);
    EXPECT_EQ(first, *ParseDate("2021-01-04"));
    EXPECT_EQ(DateHelperTool::LastDateOfWeek(2021, 1, std::chrono::Sunday), *ParseDate("2021-01-10"));
}

TEST(Helpers, EncryptedTextsComeBack) {
    World world;
    // The settings are stored only further down, so there is no password yet.
    EXPECT_THROW(EncryptionTool::Encrypt("text"), std::runtime_error);
    auto& settings = System<Settings>();
    settings.SetString("EncryptionPassword", "password");
    settings.SetString("EncryptionSalt", "salt");
    settings.SetString("EncryptionVector", "0123456789abcdef");
    // No block at all, less than one, exactly one, and more than one with characters of several
    // bytes.
    for (const std::string text : {"", "Torvane", "exactly sixteen!", "größer als ein Block von 16"}) {
        const std::string hidden = EncryptionTool::Encrypt(text);
        EXPECT_EQ(EncryptionTool::Decrypt(hidden), text);
        EXPECT_EQ(hidden.size() % 4, 0u);
    }
    // As another implementation of the cipher writes it.
    EXPECT_EQ(EncryptionTool::Encrypt("Torvane"), "LavwNe7jzvEZq8mDZFM5rA==");
    EXPECT_THROW(EncryptionTool::Decrypt("not encrypted"), std::invalid_argument);
    // This is valid Base64, but its three bytes are no whole block.
    EXPECT_THROW(EncryptionTool::Decrypt("QUJD"), std::invalid_argument);
}

} // namespace
} // namespace torvane
