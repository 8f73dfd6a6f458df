/*
 * Checks what a season row writes for place and points, and when it offers a comparison. The same
 * row is built again for each case, so every entry also has to replace what the one before it
 * left.
 */
#include "progression/screens/season/SeasonRewardsEntryUIElement.h"
#include "ui/common/ScreenFixture.h"

namespace torvane {
namespace {

TEST_F(ScreenTest, RowsOfAnEndedSeasonTellPlaceAndTeam) {
    Show("<Copy name='Row' of='Prefabs/Progression/SeasonRow'/>");
    auto& row = The<SeasonRewardsEntryUIElement>("Row");
    // Tells whether the row's button is switched on. The search includes inactive objects, as a
    // hidden button has to be found too.
    const auto show = [&](const SeasonRewardsLeaderboardEntry& entry) {
        row.BuildLeaderBoardEntryUIElement(entry, true);
        return row.Object().GetBelow<Button>(SceneObject::Including::Inactive)->Object().IsSelfActive();
    };
    // 20 and 21 stand on both sides of the change from ordinals to plain numbers.
    for (const auto& [rank, text] :
         {std::pair(0, "-"), std::pair(1, "1st"), std::pair(20, "20th"), std::pair(21, "21")}) {
        EXPECT_TRUE(show({.Rank = rank, .UserName = "<b>Comet", .UserID = "21", .Points = 1234}));
        const Label& position = *row.position;
        EXPECT_EQ(position.key.empty() ? position.text : System<Texts>().Get(position.key), text);
    }
    EXPECT_EQ(row.points->text, "1,234");
    EXPECT_FALSE(show({.Rank = 4, .UserID = "7"})) << "he isn't compared with himself";
}

} // namespace
} // namespace torvane
