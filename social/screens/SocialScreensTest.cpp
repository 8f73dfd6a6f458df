/*
 * Follows one team name through the search list, the friend question and the compare panel, and
 * expects each to show it letter for letter and within its space. The backend is played by
 * prepared answers, so every step gets the name under test. The steps build on each other: the
 * question opens from the entry that the search has made.
 */
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "social/rules/SocialRequests.h"
#include "social/screens/SearchFriendsEntry.h"
#include "social/screens/TeamComparePanel.h"
#include "social/screens/TeamQuestion.h"
#include "ui/common/ScreenFixture.h"

namespace torvane {
namespace {

// Teams from elsewhere, whose names nobody here has checked.
class NamesOfOthers : public ScreenTest, public testing::WithParamInterface<const char*> {
protected:
    // As it was typed, without a mark that works, and within its place.
    static void ExpectAsWritten(const Label& label) {
        EXPECT_EQ(label.text, GetParam());
        // With rich text on, a name with tags could change its own look or hide a part of itself.
        EXPECT_FALSE(label.style.isRichText);
        EXPECT_TRUE(label.Layout().Fits());
    }
};

TEST_P(NamesOfOthers, AreShownAsTheyAreWritten) {
    // The search answers with a list of strings, each of them a team in JSON, so the team is
    // written once by itself and again within the list.
    backend->answers = {{"FindPlayersByName",
                         ToJson(std::vector{ToJson(FoundTeam{.PlayerId = "21", .Name = GetParam()}).Write()}).Write()},
                        {"GetPlayerPublicData", ToJson(PublicData{.TeamName = GetParam()}).Write()}};
    Show("<Copy name='SearchFriends' of='Prefabs/Social/SearchFriends'/>");
    // The answer doesn't depend on what is typed, but the button can't be pressed while the input
    // is blank.
    The<TextInput>("Input").SetText("a");
    Press("SearchButton");
    WaitUntil([this] { return world.Find<SearchFriendsEntry>() != nullptr; }, "the team");
    world.AdvanceFor(0.1);
    ExpectAsWritten(*world.Find<SearchFriendsEntry>()->teamName);

    Press("Results/entry_0");
    WaitUntil([this] { return world.Find<TeamQuestion>() != nullptr; }, "the question");
    world.AdvanceFor(0.5);
    const auto& question = *world.Find<TeamQuestion>();
    ExpectAsWritten(*question.nameLabel);
    EXPECT_TRUE(question.mainText->Layout().Fits());
    // The text without its name has 23 characters, so "{0} {1}" must make it 30. A name taken as
    // markup or as a place to fill would change the sum.
    constexpr int kAround = std::string_view("Ask  to be your friend?").size();
    EXPECT_EQ(question.mainText->CharacterCount(), kAround + question.nameLabel->CharacterCount());
    System<PopupController>().ClosePopup();

    Copy(*System<Resources>().Load<Template>("Prefabs/Social/TeamCompare"));
    // The panel listens from its creation on, so it is copied in first. The id has to be a number,
    // or no team would be loaded.
    EventService::Raise(OnTeamCompareWanted{.teamId = "21"});
    world.AdvanceFor(1);
    ExpectAsWritten(*world.Find<TeamComparePanel>()->right->teamName);
}

// The names try tags, format places, quotes and backslashes, great width, right-to-left script,
// emoji and a sign without width.
INSTANTIATE_TEST_SUITE_P(All, NamesOfOthers,
                         testing::Values("<size=900%>Big", "<sprite name=CASH></b>", "{0} {1}", "\\\"'.*$",
                                         "WWWWWWWWWWWWWWWWWWWWWW", "فريق السرعة", "🏎🏁", "\u200B", ""));

} // namespace
} // namespace torvane
