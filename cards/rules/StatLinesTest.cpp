/*
 * Compares the stat lines of cards fetched by id from the database with what a player should read:
 * name key, signed value with its unit, and the gain of the next level. The unit belongs to the
 * value alone, so 5000 reads +5 with a small percent sign but gains a bare +2. A second test
 * covers Turkish.
 */
#include "cards/rules/StatLines.h"
#include "engine/base/Texts.h"
#include "player/PlayerFixture.h"
#include "player/time/ActivitiesService.h"

namespace torvane {
namespace {

class Stats : public PlayerTest {
protected:
    Stats() { Start(); }
};

TEST_F(Stats, ReadAsTheirKindOfCardNeedsIt) {
    System<ActivitiesService>().RacePointsPerPositionEndurance = {25, 18, 15};
    struct Case {
        int32_t card;
        std::vector<StatLine> lines;
    };
    const std::string percent = "<size=70%>%</size>";
    for (const auto& [id, expected] : std::vector<Case>{
             {5801, {{"ItemStat.SponsorObj_1_6", "700", "+175"}, {"ItemStat.DOLLARS_PER_RACE_POINT", "860", "+215"}}},
             {5000, {{"ItemStat.DOLLARS_PER_RACE_POINT_MULTIPLIER", "+5" + percent, "+2"}}},
             {3001, {{"ItemStat.PIT_STOP_TIME", "-14" + percent, "-3"}}},
             {3007,
              {{"ItemStat.DATA_ACCURACY", "+9" + percent, "+2"}, {"ItemStat.PIT_STOP_TIME", "-5" + percent, "-1"}}},
         }) {
        const auto lines = StatLinesOf(*System<DatabaseService>().GetItemFromDB(id));
        // Stops here on a different count, since the loop below runs to lines.size() and indexes
        // expected with it.
        ASSERT_EQ(lines.size(), expected.size()) << id;
        for (size_t i = 0; i < lines.size(); ++i) {
            EXPECT_EQ(lines[i].nameKey, expected[i].nameKey);
            EXPECT_EQ(lines[i].value, expected[i].value) << id;
            EXPECT_EQ(lines[i].gain, expected[i].gain) << id;
        }
    }
}

TEST_F(Stats, HaveThePercentSignFirstInTurkish) {
    System<Texts>().SetLanguage("tr");
    // The minus stays ahead of the unit: sign, percent, number.
    EXPECT_EQ(StatLinesOf(*System<DatabaseService>().GetItemFromDB(3001)).front().value, "-<size=70%>%</size>14");
}

} // namespace
} // namespace torvane
