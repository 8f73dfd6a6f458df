/*
 * Checks the world ranking as the player meets it: on the board, in the season's rewards, among
 * friends and beside a race's rival. The tests that depend on his standing start with chosen
 * points, open the board by taps and copy its rows. These copies are then compared with what
 * another day or another screen shows. Boards and searches fill in later frames, so the tests wait
 * for a visible sign before they read.
 */
#include "app/tests/RankedRacesFixture.h"
#include "core/content/Season.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/FindIn.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/UserInterface.h"
#include "player/progress/RacePass.h"
#include "player/social/FriendsService.h"
#include "player/time/SeasonMemory.h"
#include "progression/screens/season/SeasonRewardsEntryUIElement.h"
#include "race/model/RaceModel.h"
#include "social/screens/SearchFriendsEntry.h"
#include "social/screens/SeasonBoard.h"
#include "social/screens/TeamComparePanel.h"
#include "ui/common/OnboardingGuide.h"
#include "ui/common/Pictures.h"

namespace torvane {
namespace {

using std::chrono::days;

// The player's way up the ranking of the world, through the whole program and by taps.
class WorldRanking : public RankedRaces {
protected:
    using Rows = std::vector<LeaderBoardEntry>;

    void OpenRanking() {
        LookAtTheDay();
        Press("BottomPanel/Leaderboard", 30);
        WaitUntil([] { return Board() && Board()->IsShown(); }, "the ranking");
        System<OnboardingGuide>().CloseMessage();
    }
    // The page that is shown.
    Rows OpenWorld() {
        // The rows are returned as a copy, so a test can keep them while the board turns to
        // another page or the program restarts.
        OpenRanking();
        return Board()->rows->Items();
    }
    // Needs the ranking to be open. It returns as soon as the search is pressed, so whoever reads
    // the result must wait for it.
    void Find(const std::string& team) {
        Press("FriendsTab");
        Press("FindFriends");
        world.FindObject("Input")->Get<TextInput>()->SetText(team);
        Press("SearchButton");
    }
    static LeaderBoardEntry Own(const Rows& rows) {
        const auto* found = FindIn(rows, Player().User.PlayerId, &LeaderBoardEntry::PlayerId);
        // A player who isn't among the rows gives an empty entry, and the test then fails on its
        // comparison instead of on a null pointer.
        return found ? *found : LeaderBoardEntry{};
    }
    // Texts by key are looked up when they are drawn.
    static const std::string& Read(const Label& label) {
        // The reference is to the label's own text, so it lasts no longer than the label and
        // changes with it.
        System<UserInterface>().Draw();
        return label.text;
    }
    // Null as long as there is no board, which is why OpenRanking tests the pointer before it asks
    // whether the board is shown.
    static SeasonBoard* Board() { return World::Current().Find<SeasonBoard>(); }
};

// After his first race, a week, a month, two and four.
TEST_F(WorldRanking, ADailyPlayerClimbsIt) {
    // Each pair holds the points to start with and the place expected for them.
    for (const auto& [points, place] :
         {std::pair(140, 580), std::pair(865, 450), std::pair(2790, 230), std::pair(4250, 140), std::pair(7460, 40)}) {
        BeginWith(points);
        const LeaderBoardEntry own = Own(OpenWorld());
        EXPECT_EQ(own.Pts, points);
        // A tenth of the place and ten more may be missed: 580 allows 68 either way, so 512 to
        // 648, and 40 allows 14, so 26 to 54.
        EXPECT_NEAR(own.Rank, place, 0.1 * place + 10) << points;
    }
}

TEST_F(WorldRanking, ItMovesALittleFromDayToDay) {
    BeginWith(2790);
    const Rows today = OpenWorld();
    BeginAnew();
    // Opening the board after a restart on the same day must give equal rows, so changes can only
    // come with the date.
    EXPECT_EQ(OpenWorld(), today) << "the same day";
    BeginAnew(true, days{1});
    const Rows tomorrow = OpenWorld();
    size_t moved = 0;
    size_t gone = 0;
    for (const LeaderBoardEntry& team : today) {
        const auto* found = FindIn(tomorrow, team.PlayerId, &LeaderBoardEntry::PlayerId);
        // A team that is found counts as moved when its points differ; one that isn't on
        // tomorrow's page counts as gone.
        found ? moved += found->Pts != team.Pts : ++gone;
    }
    // Whole-number division: of 50 rows at least 13 must have moved and at most 11 may be gone.
    EXPECT_GT(moved, today.size() / 4);
    EXPECT_LT(gone, today.size() / 4);
}

// The last evening's ranking is the one that the season's rewards show.
TEST_F(WorldRanking, ASeasonEndsAsItStood) {
    BeginWith(2790);
    System<RacePass>().AddRacePoints(500);
    world.AdvanceFor(3);
    program->Close();
    // Three hours before the end, so that the restart one day later falls about 21 hours into the
    // time after it.
    Start(System<Season>().endDate - std::chrono::hours{3});
    AwaitHome();
    // Noted on the last evening; the season's memory must hold the same place after the end.
    const int32_t place = Own(OpenWorld()).Rank;
    Press("ToTop");
    // The board is still shown with the old page after the press. Only a first row of rank 1 tells
    // that the top has arrived.
    WaitUntil([] { return Board()->IsShown() && Board()->rows->Items().front().Rank == 1; }, "the best");
    const Rows best = Board()->rows->Items();

    BeginAnew(true, days{1});
    WaitUntil([] { return Popup() == "SeasonRewardsPopup"; }, "the season's end", 20);
    EXPECT_EQ(Player().Part<SeasonMemory>().PrevSeasonInfo.Rank, place);
    Press("SeasonRewardsPopup/Continue", 30);
    world.AdvanceFor(1);
    std::vector<std::string> names;
    for (const auto* row : world.FindAll<SeasonRewardsEntryUIElement>()) {
        const auto& shown = *row->Object().Get<RankRow>();
        // The player's own row is left out, since from his place he needn't be among the best that
        // were copied.
        if (shown.IsOwn()) continue;
        const auto team = std::ranges::find(best, shown.PlayerId(), &LeaderBoardEntry::PlayerId);
        ASSERT_NE(team, best.end());
        EXPECT_LE(team->Rank, 8);
        EXPECT_EQ(row->points->text, LocalizationHelpers::GetNumberFormated(int64_t{team->Pts})) << team->TeamName;
        names.push_back(team->TeamName);
    }
    // Eight rows beside his own, each of them found above among the first eight ranks.
    EXPECT_EQ(names.size(), 8u);
}

TEST_F(WorldRanking, ATeamSaysYesWhileTheGameIsClosed) {
    OpenRanking();
    Find("apex badg");
    Press("Results/entry_0");
    Press("SendFriendRequestPopup/Confirm");
    // The request is sent in later frames; before that the list is empty and has no front to read.
    WaitUntil([] { return !System<FriendsService>().Asked().empty(); }, "the question on its way");
    // A copy, because the id is needed after the restart.
    const std::string id = System<FriendsService>().Asked().front();

    // The hour passes between two runs, so the yes must be found at the start and not while
    // playing.
    BeginAnew(false, std::chrono::hours{1});
    Press("AcceptedFriendRequestPopup/Confirm", 30);
    EXPECT_TRUE(System<FriendsService>().IsFriend(id));
    OpenRanking();
    Press("FriendsTab");
    // Two rows: the player himself and the friend.
    WaitUntil([] { return Board()->rows->Items().size() == 2; }, "the new friend on the board");
    BeginAnew();
    world.AdvanceFor(5);
    // Obstacle gives an empty text for a control that can be pressed. Anything else means that the
    // popup doesn't come a second time.
    EXPECT_NE(Obstacle("AcceptedFriendRequestPopup/Confirm"), "") << "he has been told";
}

// The rival of a race: before it, beside the player's team after it, on the board, and found by its name.
TEST_F(WorldRanking, ATeamIsTheSameEverywhere) {
    // Up there rivals stand on the player's page.
    BeginWith(2790);
    Race(true);
    Await("GoToRewards", 200);
    Press("CompareTeams");
    // Copied while the race's outcome is at hand, as the later screens are compared with it.
    // Without a rival value() throws and ends the test.
    const RacePlayer rival = System<RaceModel>().outcome.Rival.value();
    // The panel can exist before its teams are filled in, so the wait is for the rival's name and
    // not just for the panel.
    const auto isCompared = [&] {
        const auto* panel = world.Find<TeamComparePanel>();
        return panel && panel->right->teamName->text == rival.Name;
    };
    WaitUntil(isCompared, "both teams");
    const TeamHeader& compared = *world.Find<TeamComparePanel>()->right;
    EXPECT_THAT(Read(*compared.league), testing::HasSubstr(std::to_string(rival.Level)));
    EXPECT_EQ(compared.flag->picture, FlagPicture(rival.Flag));
    PressBack();
    Collect();
    AwaitHome();

    const Rows rows = OpenWorld();
    // Looked up by id, so that name, flag and points are real comparisons.
    const auto row = std::ranges::find(rows, rival.Id, &LeaderBoardEntry::PlayerId);
    ASSERT_NE(row, rows.end());
    EXPECT_EQ(row->TeamName, rival.Name);
    EXPECT_EQ(row->Country, rival.Flag);
    EXPECT_EQ(row->Pts, rival.LeaguePoints);
    Find(rival.Name);
    // The first entry that appears is taken for the team, which relies on a search by the full
    // name.
    WaitUntil([this] { return world.Find<SearchFriendsEntry>() != nullptr; }, "the team");
    const SearchFriendsEntry& found = *world.Find<SearchFriendsEntry>();
    EXPECT_EQ(found.teamName->text, rival.Name);
    EXPECT_THAT(Read(*found.level), testing::HasSubstr(std::to_string(rival.Level)));
    EXPECT_EQ(found.flag->picture, FlagPicture(rival.Flag));
}

} // namespace
} // namespace torvane
