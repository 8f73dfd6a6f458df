/*
 * Holds ToText, Format, ParseDate and PluralForm to exact results. The value cases are pairs of a
 * text written on the spot and the text expected, compared in one loop, so a new case is one more
 * pair. Calls to ToText and Format that name no culture use the invariant one.
 */
#include "engine/base/Format.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

// The 7050 milliseconds carry into the seconds, giving 23:05:07.050. The odd 50 show that the
// general form drops the fraction.
constexpr DateTime kNewYearsEve = std::chrono::sys_days{std::chrono::year{2026} / 12 / 31} + std::chrono::hours{23} +
                                  std::chrono::minutes{5} + std::chrono::milliseconds{7050};

TEST(Format, WritesValuesAsTheGameShowsThem) {
    // 1 minute, 23 seconds and 456 milliseconds. The cases expect digits to be cut, not rounded:
    // 23.4 and 23.45, not 23.5 and 23.46.
    const std::chrono::milliseconds lap{83456};
    // 9007199254740993 is 2^53 + 1, which no double can hold, so that case fails if whole numbers
    // pass through double.
    const std::vector<std::pair<std::string, std::string>> cases{
        {ToText(1234567, "N0"), "1,234,567"},
        {ToText(1234567, "N0", Culture::Of("de")), "1.234.567"},
        {ToText(-999, "N0"), "-999"},
        {ToText(9007199254740993, "N0"), "9,007,199,254,740,993"},
        {ToText(12, "N1"), "12.0"},
        {ToText(2.5f, "N0"), "3"},
        {ToText(-0.125, "0.00"), "-0.13"},
        {ToText(1234.5, "N"), "1,234.50"},
        {ToText(7, "D3"), "007"},
        {ToText(7, "00"), "07"},
        {ToText(3.14159, "0.0"), "3.1"},
        {ToText(3.14159, "00.00", Culture::Of("fr")), "03,14"},
        {ToText(1.2f, "F02"), "1.20"},
        {ToText(-0.04, "0.0"), "0.0"},
        {ToText(0.1f), "0.1"},
        {ToText(100000.0), "100000"},
        {ToText(1.5, "N99999"), "1.500000000000000"},
        {ToText(true), "True"},
        {ToText(lap, R"(mm\:ss\.ff)"), "01:23.45"},
        {ToText(lap, R"(ss\.f)"), "23.4"},
        {ToText(std::chrono::hours(27), R"(hh\:mm\:ss)"), "03:00:00"},
        {ToText(kNewYearsEve), "12/31/2026 23:05:07"},
        {ToText(kNewYearsEve, "yyyy-MM-dd"), "2026-12-31"},
        {ToText(kNewYearsEve, "dd MMM"), "31 Dec"},
        {ToText(kNewYearsEve, "M", Culture::Of("fr")), "31 décembre"},
        {ToText(kNewYearsEve, "M", Culture::Of("ja")), "12月31日"},
    };
    for (const auto& [written, expected] : cases) EXPECT_EQ(written, expected);
}

TEST(Format, FillsPlacesAndLeavesWhatDoesntFit) {
    EXPECT_EQ(Format("{1} of {0:N0} {{0}}", 12000, "one"), "one of 12,000 {0}");
    EXPECT_EQ(Format("{2} {x} { {0", 1), "{2} {x} { {0");
    EXPECT_EQ(Format(Culture::Of("fr"), "{0:0.0}", 1.5), "1,5");
}

TEST(Format, DatesComeBack) {
    // The general form carries no milliseconds, so only the whole seconds can come back.
    EXPECT_EQ(ParseDate("12/31/2026 23:05:07"), std::chrono::floor<std::chrono::seconds>(kNewYearsEve));
    EXPECT_EQ(ParseDate("2026-12-31"), DateTime(std::chrono::sys_days{std::chrono::year{2026} / 12 / 31}));
    for (const char* broken : {"", "yesterday", "02/30/2026", "2026-12", "2026-12-31 25:00:00"}) {
        EXPECT_EQ(ParseDate(broken), std::nullopt) << broken;
    }
}

TEST(Culture, KnowsPluralForms) {
    EXPECT_EQ(PluralForm("en", 1), "one");
    EXPECT_EQ(PluralForm("en", 2), "other");
    EXPECT_EQ(PluralForm("ru", 3), "few");
}

} // namespace
} // namespace torvane
