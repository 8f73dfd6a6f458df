/*
 * Tests the season board and what belongs to it: friends, comparing teams, the player's profile
 * and the introduction of the board. The rows are read from the elements in the scene and not from
 * a service, so the tests judge what the player sees. The local backend answers with a delay, so
 * taps are followed by waiting for a visible result. Where other teams need hours or days to
 * react, Sleep moves the clock on.
 */
#include "app/preview/NewPlayer.h"
#include "app/tests/HomeFixture.h"
#include "app/tests/WayBack.h"
#include "backend/client/MSCallHelper.h"
#include "backend/client/MatchMakingMicroserviceClient.h"
#include "backend/local/LocalBackend.h"
#include "cards/rules/SignInRewards.h"
#include "core/events/EventService.h"
#include "engine/device/Alerts.h"
#include "engine/platform/Settings.h"
#include "engine/ui/TextInput.h"
#include "onboarding/screens/OnboardingMessage.h"
#include "player/social/FriendMemory.h"
#include "player/social/FriendsService.h"
#include "progression/screens/tracks/FriendPositionIndicator.h"
#include "social/rules/SocialRequests.h"
#include "social/screens/PlayerProfileController.h"
#include "social/screens/SearchFriendsEntry.h"
#include "social/screens/SeasonBoard.h"
#include "social/screens/TeamComparePanel.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

using std::chrono::minutes;
using testing::Each;
using testing::ElementsAre;
using testing::IsEmpty;

using Row = LeaderBoardEntryUIElement;

// Dereferences without a check, so the board has to be in the scene. Wait for it with WaitForBoard
// first.
SeasonBoard& Board() { return *World::Current().Find<SeasonBoard>(); }
// As they lie on the screen.
std::vector<LeaderBoardEntry> Rows() {
    // Copies the data of the rows in the scene and sorts it by rank, so that the first entry is
    // the topmost whatever order the search returns.
    std::vector<LeaderBoardEntry> rows;
    for (const Row* row : World::Current().FindAll<Row>()) rows.push_back(row->Data());
    std::ranges::sort(rows, {}, &LeaderBoardEntry::Rank);
    return rows;
}
// Empty when the rows now in the scene do not include him, as can happen at the top of the board.
std::optional<LeaderBoardEntry> OwnRow() {
    for (const LeaderBoardEntry& row : Rows()) {
        if (row.PlayerId == System<UserService>().User.PlayerId) return row;
    }
    return std::nullopt;
}
void WaitForBoard(ScriptedPlayer& player) {
    // The rows are asked first: while there are none, && skips Board(), which must not be called
    // without a board.
    player.WaitUntil([] { return !Rows().empty() && Board().IsShown(); }, "the board");
}

// The player among all other teams, by taps.
class RankingTest : public HomeTest {
protected:
    void OpenBoard(const char* tab) {
        Press("BottomPanel/Leaderboard");
        Press(tab);
        WaitForBoard(*this);
    }
    // The clock jumps at once; the twelve seconds after it let the game notice and ask the
    // backend.
    void Sleep(minutes time) {
        world.clock.SetUtcNow(world.clock.UtcNow() + time);
        world.AdvanceFor(12);
    }
    void Type(const std::string& name) {
        The<TextInput>("Input").SetText(name);
        Press("SearchButton");
    }

    FriendsService& friends = System<FriendsService>();
};

TEST_F(RankingTest, LeadsToHisPlaceAndToTheTop) {
    Press("BottomPanel/Leaderboard");
    WaitForBoard(*this);
    // A copy, so it can be compared in full with the row he is led back to at the end.
    const std::optional<LeaderBoardEntry> own = OwnRow();
    ASSERT_TRUE(own) << "it opens where he is";
    EXPECT_EQ(own->Pts, Player().User.LeaguePoints());
    EXPECT_EQ(Board().PlaceOfPlayer(), SeasonBoard::Place::InView);
    Press("ToTop");
    WaitUntil([] { return !Rows().empty() && Rows().front().Rank == 1; }, "the best");
    Press("ToPlayerBelow");
    // The board may be shown while it still has the rows of the top, so his own row is waited for
    // as well.
    WaitUntil([] { return Board().IsShown() && OwnRow().has_value(); }, "his place");
    EXPECT_EQ(OwnRow(), own);

    OpenBoard("LocalTab");
    std::vector<std::string> flags;
    for (const LeaderBoardEntry& row : Rows()) flags.push_back(row.Country);
    // The local board lists just teams with his own flag.
    EXPECT_THAT(flags, Each(Player().User.selectedFlag));
    for (const Row* row : world.FindAll<Row>()) {
        if (row->Data().PlayerId != Player().User.PlayerId) continue;
        // His row must lie exactly on the marker of his place, which the board draws separately.
        EXPECT_EQ(PlaceOf(*row), Board().playerPlace->ScreenRect().Center()) << "also where it opens at the top";
    }
    OpenBoard("FriendsTab");
    ASSERT_EQ(Rows().size(), 1u);
    EXPECT_EQ(Rows().front().Rank, 1) << "among his friends, of whom there are none";
}

// Follows one team from the search through the request and the comparison until it is removed
// again.
TEST_F(RankingTest, ATeamBecomesAFriendAndIsLeftAgain) {
    OpenBoard("FriendsTab");
    Press("FindFriends");
    // A part of the name is enough, and in small letters.
    Type("apex badg");
    Press("Results/entry_0");
    Press("SendFriendRequestPopup/Confirm");
    WaitUntil([] { return Popup().empty(); }, "the end of the question");
    ASSERT_EQ(friends.Asked().size(), 1u);
    const std::string id = friends.Asked().front();
    // The request is still open, so a second one to the same team must be blocked.
    EXPECT_NE(Obstacle("Results/entry_0"), "") << "one question is enough";
    Press("SearchFriends/Close");

    // Time for the other team to accept. Until then the request is merely listed in Asked().
    Sleep(minutes{11});
    EXPECT_TRUE(friends.IsFriend(id));
    Press("AcceptedFriendRequestPopup/Confirm");
    WaitUntil([] { return Rows().size() == 2; }, "the new friend on the board");
    const auto rows = Rows();
    // His friend may rank above or below him. The sorted index, 0 or 1, also names the button to
    // press. The reference points into the local copy and holds while rows lives.
    const auto& friendsRow = rows[rows[0].PlayerId == id ? 0 : 1];
    Press(rows[0].PlayerId == id ? "entry_0/Compare" : "entry_1/Compare");
    const auto isCompared = [&] {
        // The panel may not exist yet and may then show its old or empty name, so both are checked
        // at each poll.
        const auto* panel = world.Find<TeamComparePanel>();
        return panel && panel->right->teamName->text == friendsRow.TeamName;
    };
    WaitUntil(isCompared, "both teams");
    EXPECT_EQ(world.FindObject("AddFriend"), nullptr);
    Press("RemoveFriend");
    Press("DeleteFriendRequestPopup/Confirm");
    WaitUntil([&] { return !friends.IsFriend(id); }, "the parting");
    Press("TeamCompare/Back");
    WaitUntil([] { return Rows().size() == 1; }, "the board without him");
}

// Queues a card and a popup while a comparison is open. Both have to wait until it is closed.
TEST_F(RankingTest, NothingOpensBelowAComparison) {
    EventService::Raise(OnTeamCompareWanted{.teamId = Player().User.PlayerId});
    System<PackQueue>().AddIndividualCardsToQueue({Player().Inventory.Items.front()->Id()});
    System<PopupController>().AddPopupToQueue("QuitGameConfirmationPopup");
    System<PopupController>().OpenPopupQueue();
    world.AdvanceFor(2);
    EXPECT_EQ(Popup(), "");
    EXPECT_EQ(world.Find<PackOpeningPanel>(), nullptr);
    Press("TeamCompare/Back");
    // The card held back must still come once he has left the comparison.
    OpenPacks();
}

TEST_F(RankingTest, AnswersToWhomeverAsks) {
    Forget(MSCallHelper::SecureRequest(MatchMakingMicroserviceClient::GetMatchMakingOpponents(7, false)));
    world.AdvanceFor(1);
    const auto awaitQuestion = [this] {
        // Sleeps a day at a time, five at most, and stops as soon as a popup is open. If one is
        // open already, no time passes.
        for (int day = 0; day < 5 && Popup().empty(); ++day) Sleep(minutes{24 * 60});
        EXPECT_EQ(Popup(), "ReceiveFriendRequestPopup");
    };
    awaitQuestion();
    PressBack();
    // Unlike other popups, this one must not be closed by going back, or the request would stay
    // without an answer.
    EXPECT_EQ(Popup(), "ReceiveFriendRequestPopup") << "it wants an answer";
    Press("ReceiveFriendRequestPopup/Decline");
    WaitUntil([] { return Popup().empty(); }, "the end of the question");
    const std::vector<int64_t>& declined = Player().Part<FriendMemory>().BlockList;
    ASSERT_EQ(declined.size(), 1u);
    awaitQuestion();
    Press("ReceiveFriendRequestPopup/Confirm");
    WaitUntil([this] { return !friends.FriendsList().empty(); }, "a friend");
    // The list of the declined keeps numbers, while the friends service takes ids as text. The new
    // friend must be someone else.
    EXPECT_FALSE(friends.IsFriend(std::to_string(declined.front()))) << "who was declined never asks again";
}

TEST_F(RankingTest, NamesAreFoundAsTheyAreWritten) {
    OpenBoard("FriendsTab");
    Press("FindFriends");
    // Searches for a name and returns the names shown, so the checks cover the search and its list
    // together.
    const auto found = [&](const char* name) {
        Type(name);
        world.AdvanceFor(1);
        std::vector<std::string> names;
        for (const auto* entry : world.FindAll<SearchFriendsEntry>()) names.push_back(entry->teamName->text);
        return names;
    };
    EXPECT_THAT(found("Apex Badgers"), ElementsAre("Apex Badgers"));
    // Read as a pattern this would match all names. Taken as plain text it fits none.
    EXPECT_THAT(found(".*"), IsEmpty());
    // A lone backslash is not a valid pattern, so it would fail if the text were used as one.
    EXPECT_THAT(found("\\"), IsEmpty());
    EXPECT_NE(world.FindObject("NoPlayerFound"), nullptr);
}

TEST_F(RankingTest, FriendsStandOnTheRoadOfTheLeagues) {
    OpenBoard("FriendsTab");
    Press("FindFriends");
    // One whom he has just overtaken.
    Type("tanuki");
    Press("Results/entry_0");
    Press("SendFriendRequestPopup/Confirm");
    WaitUntil([] { return Popup().empty(); }, "the end of the question");
    Press("SearchFriends/Close");
    Sleep(minutes{11});
    Press("AcceptedFriendRequestPopup/Confirm");
    Press("BottomPanel/HQ");
    Press("League", 30);
    WaitUntil([this] { return world.Find<FriendPositionIndicator>() != nullptr; }, "his mark");
    const auto& mark = *world.Find<FriendPositionIndicator>();
    // He has one friend here, so the mark on the road must carry that friend's name.
    EXPECT_EQ(mark.playerName->text, friends.FriendsList().front().Username);
    mark.button->Click();
    WaitForBoard(*this);
    // The mark leads to the board of friends: he and the one he has found.
    EXPECT_EQ(Rows().size(), 2u);
}

TEST_F(RankingTest, HisProfilePromisesAPackForSigningInOnlyOnce) {
    for (const bool isCollected : {false, true}) {
        Player().Part<SignInMemory>().HasCollectedSignInRewards = isCollected;
        Press("Plate", 30);
        world.AdvanceFor(0.5);
        // The two must differ: the promise is shown while the reward is not collected, and hidden
        // afterwards.
        EXPECT_NE(world.Find<PlayerProfileController>()->signInReward->Object().IsSelfActive(), isCollected);
        Press("Profile/Back");
    }
}

TEST_F(RankingTest, HisProfileNamesTheNextLevelWhereThereIsOne) {
    // Level 12 has a next one, level 50 is the last and has none.
    for (const int level : {12, 50}) {
        Player().User.Level = level;
        Press("Plate", 30);
        world.AdvanceFor(0.5);
        EXPECT_EQ(world.Find<PlayerProfileController>()->nextLevel->Object().IsSelfActive(), level < 50);
        Press("Profile/Back");
    }
}

// Names that could break a text must be stored and shown as typed: markup, placeholders, quotes
// and pattern signs, very wide letters, script from right to left, and emoji.
TEST_F(RankingTest, HisTeamIsCalledWhatHeTypes) {
    const auto open = [&] {
        Press("BottomPanel/HQ");
        Press("Plate", 30);
        world.AdvanceFor(0.5);
    };
    for (const char* name :
         {"<size=900%>Big", "{0} {1}", "\\\"'.*$", "WWWWWWWWWWWWWWWWWWWWWW", "فريق السرعة", "🏎🏁"}) {
        open();
        // The field is ended with two spaces before the name, and the name without them is
        // expected.
        The<TextInput>("Name").ended(std::string("  ") + name);
        EXPECT_EQ(Player().User.username, name);
        // A zero width space, a space and a word joiner. Nothing of it is visible, so it is
        // refused and the former name stays.
        The<TextInput>("Name").ended("\u200B \u2060");
        EXPECT_EQ(Player().User.username, name) << "nobody can see that one";
        Press("Profile/Back");
        // The board tells what the backend has.
        world.AdvanceFor(2);
        Press("BottomPanel/Leaderboard");
        // The name has to make the way to the backend and back before his row carries it.
        WaitUntil([&] { return OwnRow() && OwnRow()->TeamName == name; }, name);
        for (const Row* row : world.FindAll<Row>()) {
            const Label& shown = *row->Object().Get<RankRow>()->teamName;
            if (row->Data().TeamName == name) EXPECT_EQ(shown.text, name);
            // With rich text off, "<size=900%>" stays a row of letters and cannot blow up the
            // board for others.
            EXPECT_FALSE(shown.style.isRichText);
        }
    }
    open();
    Press("OpenFlags");
    Press("FlagList/jp");
    EXPECT_EQ(Player().User.selectedFlag, "jp");
    Press("PlayerRank");
    WaitForBoard(*this);
    EXPECT_TRUE(OwnRow()) << "the way from his place to the board";
}

TEST_F(RankingTest, IsIntroducedOnce) {
    // Set back to 0, so the board counts as not yet seen.
    System<Settings>().SetInt("FirstTime_Leaderboard", 0);
    Press("BottomPanel/Leaderboard");
    const auto isTold = [this] { return world.Find<OnboardingMessage>() != nullptr; };
    WaitUntil(isTold, "its introduction");
    NewPlayer().Reach("LocalTab");
    EXPECT_FALSE(isTold());
    Press("BottomPanel/Leaderboard");
    WaitForBoard(*this);
    // On the second visit the board must open with nothing in front of it.
    EXPECT_FALSE(isTold());
}

// Plays at random while requests fail and come late, then checks that he can still get to the
// board.
TEST_F(RankingTest, LocksNobodyInOnABadLine) {
    Press("BottomPanel/Leaderboard");
    for (int32_t seed = 1; seed <= 6; ++seed) {
        // Seeds 1 to 6 give delays of 0.3, 0.6, 0, 0.3, 0.6 and 0 seconds, with one failure more
        // each time. Odd seeds report a timeout, even ones a missing board.
        Faults().delay = 0.3 * (seed % 3);
        Faults().failures = seed;
        Faults().problem = seed % 2 == 0 ? "no such board" : "ServiceClient timeout";
        PlayAtRandom(seed, 10);
    }
    // The line is good again, and ten seconds let requests that are still under way come to an
    // end.
    Faults() = {};
    world.AdvanceFor(10);
    for (int i = 0; i < 10 && !CanPress("BottomPanel/Leaderboard"); ++i) {
        Alerts& alerts = System<Alerts>();
        // An alert is answered first; without one he goes back a step. Ten rounds at most, and the
        // press after the loop fails if he is still locked in.
        alerts.Current() ? alerts.Press(0) : GoBackOrGiveJoker(*this);
        world.AdvanceFor(1);
    }
    Press("BottomPanel/Leaderboard");
    const auto isShown = [this] {
        const auto* board = world.Find<SeasonBoard>();
        // The board must also have finished loading, since it can be shown before its rows are
        // there.
        return board && board->IsShown() && !board->IsLoading();
    };
    WaitUntil(isShown, "the board");
}

} // namespace
} // namespace torvane
