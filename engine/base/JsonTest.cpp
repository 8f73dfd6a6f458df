/*
 * Tests reading and writing through a small record, Car, that covers nesting, an optional, a map,
 * an enumeration and unknown members. ErrorOf turns a failed reading into its message, so that the
 * path and the wording can be compared as one text.
 */
#include "engine/base/Json.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

enum class Compound { Soft = 1, Wet = 4 };

struct Tyre {
    Compound compound = Compound::Soft;
    std::vector<float> levels;
    MEMBERS(compound, levels)
};

struct Car {
    std::string name = "unnamed";
    // Neither this default nor the name's equals the type's empty value, which tells a kept
    // default from a reset one.
    double mass = 5000;
    std::optional<Tyre> tyre;
    std::map<std::string, int> wins;
    JsonValue::Object unknownMembers;
    MEMBERS(name, mass, tyre, wins)
};

std::string ErrorOf(const char* text) {
    try {
        ParseJson<Car>(text);
        return "no error";
    } catch (const JsonError& error) {
        return error.what();
    }
}

TEST(Json, RecordsComeBackAsTheyWereWritten) {
    // The comparison is exact, so the members stand in the record's order, with the unknown
    // "later" at the end, where WriteRecord puts it.
    const std::string text =
        R"({"name":"Comet \"7\"\n","mass":4800.5,"tyre":{"compound":4,"levels":[0.92,0.1]},"wins":{"dry":2},"later":[null,true]})";
    EXPECT_EQ(ToJson(ParseJson<Car>(text)).Write(), text);
}

TEST(Json, MissingMembersKeepTheRecordsOwnValues) {
    const Car car = ParseJson<Car>(R"({"tyre":null})");
    EXPECT_EQ(car.name, "unnamed");
    EXPECT_EQ(car.mass, 5000);
    EXPECT_FALSE(car.tyre);
}

TEST(Json, EnumerationsMayBeNamed) {
    EXPECT_EQ(ParseJson<Car>(R"({"tyre":{"compound":"Wet"}})").tyre->compound, Compound::Wet);
    EXPECT_EQ(ErrorOf(R"({"tyre":{"compound":"Hard"}})"), "tyre.compound: \"Hard\" is none of the names that fit here");
}

TEST(Json, WhatCannotBeWrittenIsReplaced) {
    // Broken bytes are replaced one by one: \xE9 lacks its followers, the three bytes from \xED
    // encode a surrogate and give three marks, and \xC3 is cut off by the end. NaN is written as
    // null, which reads as 0.
    const Car car{.name = "P\xE9rez \xED\xA0\x80 \u00e9\U0001F3C1\xC3", .mass = std::nan("")};
    const std::string text = ToJson(car).Write();
    EXPECT_EQ(ParseJson<Car>(text).name, "P\uFFFDrez \uFFFD\uFFFD\uFFFD \u00e9\U0001F3C1\uFFFD");
    EXPECT_EQ(ParseJson<Car>(text).mass, 0);
    EXPECT_GT(JsonValue::Parse("18446744073709551615").AsNumber(), 1e19);
}

TEST(Json, ErrorsNameThePlace) {
    EXPECT_EQ(ErrorOf(R"({"tyre":{"levels":[1,"x"]}})"), "tyre.levels[1]: expected a number");
    EXPECT_EQ(ErrorOf(R"({"wins":{"dry":1.5}})"), "wins.dry: expected a whole number");
    EXPECT_EQ(ErrorOf(R"({"wins":{"dry":5000000000}})"), "wins.dry: 5000000000 is out of range");
    EXPECT_THAT(ErrorOf(R"({"name":)"), testing::StartsWith("not JSON at character"));
    // The brackets are never closed, but the depth limit strikes before the parser reaches the
    // end.
    EXPECT_EQ(ErrorOf(std::string(100000, '[').c_str()), "nested too deeply");
}

} // namespace
} // namespace torvane
