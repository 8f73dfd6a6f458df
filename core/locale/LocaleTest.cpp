/*
 * Checks the shared text helpers against a small table of texts handed in through a reader.
 * Numbers must follow the language that is set at the moment, and input outside the known ranges
 * must give the agreed fallback.
 */
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Texts.h"
#include "engine/scene/World.h"

#include <gtest/gtest.h>

namespace torvane::LocalizationHelpers {
namespace {

TEST(Locale, WritesWhatThePlayerReads) {
    World world;
    Texts& texts = System<Texts>();
    texts.SetReader([](const std::string&) {
        return std::map<std::string, std::string>{
            {"leagues",
             R"({"LeagueName.0": "Legends", "LeagueName.4": "Rookie", "League.DivisionFullName": "{0} {1}"})"}};
    });
    texts.SetLanguage("en");
    EXPECT_EQ(GetNumberFormated(12000), "12,000");
    EXPECT_EQ(GetNumberFormated(-1234567890123), "-1,234,567,890,123");
    EXPECT_EQ(GetNumberFormated(2.46f, "0.0"), "2.5");
    EXPECT_EQ(GetDivisionFullName(LeagueType::LEAGUE_0, 2), "Legends 2");
    // The league's distance from LEAGUE_0 picks the key "LeagueName.4", and the division fills the
    // second place of the pattern.
    EXPECT_EQ(GetDivisionFullName(LeagueType::LEAGUE_4, 3), "Rookie 3");
    texts.SetLanguage("de");
    EXPECT_EQ(GetNumberFormated(12000), "12.000");

    EXPECT_EQ(GetGRCategoryText(4), "HYP");
    EXPECT_EQ(GetGRCategoryText(5) + GetGRCategoryText(-1), "");
    // 4 lies just above LEGENDARY and -1 below the range, while 100 is known apart from it.
    for (const auto& [rarity, name] : std::map<int, std::string>{
             {0, "COMMON"}, {2, "EPIC"}, {3, "LEGENDARY"}, {4, "COMMON"}, {100, "BLUEPRINT"}, {-1, "COMMON"}}) {
        EXPECT_EQ(GetRarity(rarity), name) << rarity;
    }
}

} // namespace
} // namespace torvane::LocalizationHelpers
