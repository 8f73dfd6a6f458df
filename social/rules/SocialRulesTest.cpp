/*
 * Checks the social rules against a backend with prepared answers. The board tests use a fixture
 * whose backend also records arguments, so they can check both what was asked and what came of it.
 * Queries run as tasks, so the world's time has to advance before a result is read. The other
 * tests cover accepted friend requests, the order of ranks, the index scale and the favourite car.
 */
#include "player/PlayerFixture.h"
#include "player/races/RaceMemory.h"
#include "player/social/FriendsService.h"
#include "player/time/SeasonMemory.h"
#include "social/rules/FriendAnswers.h"
#include "social/rules/RankOrder.h"
#include "social/rules/SeasonLeaderboards.h"
#include "social/rules/TeamFacts.h"

namespace torvane {
namespace {

using testing::ElementsAre;
using testing::Pair;

// The id goes into both playerId and the "idPlayer" stat, which is the one that LeaderBoardEntry
// reads. Points are text, so "" can stand for an entry without any.
RankEntry Place(int64_t id, int32_t rank, const char* points) {
    return {.playerId = id,
            .rank = rank,
            .stats = {{"idPlayer", std::to_string(id)},
                      {"points", points},
                      {"UserName", "Comet"},
                      {"playedRaces", "3"},
                      {"flagID", "fr"},
                      {"hasPurchasedVipSubscription", "true"}}};
}

// Also knows what it was asked last, and has an answer for each team.
class AskedBackend : public SmallBackend {
public:
    Task<std::string> Call(ServerRequest request) override {
        // Noted before the method is renamed, so tests find the arguments under its own name. A
        // later call to the same method replaces them.
        arguments[request.method] = request.arguments;
        // Arguments are JSON, so the key for team 21 is team "21", with the quotes.
        if (request.method == "FindSmallPlayerData") request.method = "team " + request.arguments.front();
        return SmallBackend::Call(std::move(request));
    }

    std::map<std::string, std::vector<std::string>> arguments;
};

// Replaces the fixture's backend with the recording one. The document and inventory are carried
// over first, and season, flag and points are set after the exchange, so they land in the backend
// that is used. The arguments pointer is valid as long as that backend lives.
class SeasonLeaderboardsTest : public PlayerTest {
protected:
    SeasonLeaderboardsTest() {
        auto asked = std::make_shared<AskedBackend>();
        asked->document.Read(backend->document.Write());
        asked->inventory = backend->inventory;
        arguments = &asked->arguments;
        backend = asked;
        world.Provide<BackendClient>(backend);
        backend->document.Part<SeasonMemory>().Season = 12;
        backend->player.selectedFlag = "FR";
        backend->player.SetLeaguePoints(500);
    }

    // A query without a page gives the pair "none", 0, so that it differs from an empty page.
    template <class T>
    std::vector<std::pair<std::string, int32_t>> Places(const Task<T>& query) {
        world.AdvanceFor(1);
        std::vector<std::pair<std::string, int32_t>> places;
        if (!query.Result()) return {{"none", 0}};
        for (const LeaderBoardEntry& entry : *query.Result()) places.emplace_back(entry.PlayerId, entry.Rank);
        return places;
    }

    std::map<std::string, std::vector<std::string>>* arguments;
};

TEST_F(SeasonLeaderboardsTest, ShowThePageOfThePlayer) {
    Start();
    backend->answers = {{"GetFriendsData", "[]"},
                        {"GetInvites", "{}"},
                        {"GetEntry", ToJson(Place(7, 500, "500")).Write()},
                        {"GetBoard", ToJson(std::vector{Place(21, 421, "800"), Place(22, 422, ""), Place(7, 423, "500"),
                                                        Place(23, 424, "500")})
                                         .Write()}};
    // Team 22 has no points and is left out, but 7 keeps rank 423. Teams 7 and 23 have 500 points
    // each and stay in the order of the answer.
    EXPECT_THAT(Places(SeasonLeaderboards::QueryMyRank(LeaderboardType::World)),
                ElementsAre(Pair("21", 421), Pair("7", 423), Pair("23", 424)));
    // Offset 420 comes from rank 500 less 80.
    EXPECT_THAT((*arguments)["GetBoard"], ElementsAre(R"("leaderboard.Season_12")", "420", "100"));
    // The test itself never updates the friends; the query did, which is why their two answers are
    // prepared as well.
    EXPECT_TRUE(System<FriendsService>().IsLoaded()) << "who couldn't be had before";
    EXPECT_THAT(Places(SeasonLeaderboards::QueryLeaderboard(LeaderboardType::Local)), testing::SizeIs(3));
    EXPECT_THAT((*arguments)["GetBoard"], ElementsAre(R"("Local_FR")", "0", "100"));
    user.selectedFlag.clear();
    // Only the request matters here, so the page is dropped. Without a flag, the local board's id
    // is the season's.
    Forget(SeasonLeaderboards::QueryMyRank(LeaderboardType::Local));
    world.AdvanceFor(1);
    EXPECT_THAT((*arguments)["GetEntry"], ElementsAre(R"("leaderboard.Season_12")", "7"));
    // The query begins with GetEntry; without that answer it ends before it asks for a board.
    backend->failures = 1;
    EXPECT_THAT(Places(SeasonLeaderboards::QueryMyRank(LeaderboardType::World)), ElementsAre(Pair("none", 0)));
}

TEST_F(SeasonLeaderboardsTest, CountPlacesAmongFriends) {
    // Changes the board's answer alone, so the friends and their own data stay the same between
    // the checks.
    const auto friendsBoard = [&](std::vector<RankEntry> entries) {
        backend->answers["GetFriendsEntries"] = ToJson(entries).Write();
        return Places(SeasonLeaderboards::QueryLeaderboard(LeaderboardType::Friends));
    };
    // Team 22 is listed twice and before 21. Both have 900 points in their own data, so this order
    // alone decides between them when the board is empty.
    const std::vector<Friend> friends{{.PlayerID = "22"}, {.PlayerID = "21"}, {.PlayerID = "22"}};
    backend->answers = {{"GetFriendsData", ToJson(friends).Write()},
                        {"GetInvites", "{}"},
                        {R"(team "21")", R"({"PlayerId": "21", "LeaguePoints": 900})"},
                        {R"(team "22")", R"({"PlayerId": "22", "LeaguePoints": 900})"}};
    Start();
    Arrive();
    world.AdvanceFor(1);
    // The backend's ranks 80, 300 and 410 give way to 1, 2 and 3.
    EXPECT_THAT(friendsBoard({Place(21, 80, "800"), Place(7, 300, "500"), Place(22, 410, "400")}),
                ElementsAre(Pair("21", 1), Pair("7", 2), Pair("22", 3)));
    // The player is added from his own record with 500 points. Team 21 isn't added, since the
    // friends' own data are loaded only for an empty board.
    EXPECT_THAT(friendsBoard({Place(22, 410, "500")}), ElementsAre(Pair("7", 1), Pair("22", 2)))
        << "he is always among them, before his equals";
    EXPECT_THAT(friendsBoard({}), ElementsAre(Pair("22", 1), Pair("21", 2), Pair("7", 3)))
        << "each once, and equal ones as they became his friends";
    // This answer isn't a team's record, so 22 drops out and the others move up.
    backend->answers[R"(team "22")"] = "[]";
    EXPECT_THAT(friendsBoard({}), ElementsAre(Pair("21", 1), Pair("7", 2))) << "whose data fail are left out";
}

TEST_F(PlayerTest, AFriendsYesIsToldUntilItIsRead) {
    // Sets who is a friend and whose request is still open, then lets the update finish, since
    // TakeNew reads only what the service already holds.
    const auto answer = [&](const char* friends, const char* invites) {
        backend->answers = {{"GetFriendsData", friends}, {"GetInvites", invites}};
        Forget(System<FriendsService>().UpdateFriends());
        world.AdvanceFor(1);
    };
    Start();
    FriendAnswers answers;
    answer("[]", R"({"sent": ["21", "22"]})");
    // Nobody has accepted yet, but this call stores 21 and 22, without which the next one would
    // have nothing to compare.
    EXPECT_THAT(answers.TakeNew(), testing::IsEmpty());
    answer(R"([{"PlayerID": "20"}, {"PlayerID": "21"}])", R"({"sent": ["22"]})");
    // Team 20 is a friend too but isn't among the stored ids, so it isn't told. Team 22 is still
    // open.
    EXPECT_THAT(answers.TakeNew(), ElementsAre(testing::Field(&Friend::PlayerID, "21")));
    EXPECT_THAT(answers.TakeNew(), testing::IsEmpty()) << "it is on its way to him";
    // A new object has an empty m_taken but reads the same settings, so 21 is told once more.
    FriendAnswers afterRestart;
    EXPECT_THAT(afterRestart.TakeNew(), testing::SizeIs(1));
    afterRestart.NoteRead("21");
    // Yet another object shows that 21 is gone from the settings, not just from one object's
    // memory.
    EXPECT_THAT(FriendAnswers().TakeNew(), testing::IsEmpty());
}

TEST(RankOrder, PutsTheFasterOfEqualsFirst) {
    const auto entry = [](int64_t id, int32_t rank, const char* time) {
        return RankEntry{.playerId = id, .rank = rank, .stats = {{"TotalTime", time}}};
    };
    // Times count as numbers: as text, "123456" would come before "90000". The empty time is last
    // within rank 1, and rank 2 follows despite its short time.
    std::vector entries{entry(1, 2, "5"), entry(2, 1, "90000"), entry(3, 1, "123456"), entry(4, 1, "")};
    SortByRank(entries);
    std::vector<int64_t> ids;
    for (const RankEntry& one : entries) ids.push_back(one.playerId);
    EXPECT_THAT(ids, ElementsAre(2, 3, 4, 1));
}

TEST_F(PlayerTest, IndexesShareThePlayersScale) {
    const PublicData team{.Pi = 300, .MaxPi = 400};
    // The team is 100 below its ceiling of 400, and so 100 below the player's 350.
    EXPECT_EQ(TeamIndex::Beside({250, 350}, team), (TeamIndex{250, 350}));
    EXPECT_EQ(TeamIndex::Beside({}, team), (TeamIndex{300, 400})) << "he has no car";
}

TEST_F(PlayerTest, TheFavouriteCarIsOneThatHeHas) {
    Start();
    player.GiveCard(1015);
    player.GiveCard(1016);
    ASSERT_NE(FavouriteCar(player), nullptr);
    EXPECT_EQ(FavouriteCar(player)->Id(), 1014) << "the one that he drives";
    // Car 999 has the most races but isn't in the inventory, so it is passed over. Of the two with
    // 3 races, the first in the list wins.
    player.Part<RaceMemory>().RacesPerCar = {{999, 50}, {1016, 3}, {1015, 3}};
    EXPECT_EQ(FavouriteCar(player)->Id(), 1016) << "he has raced it first";
}

} // namespace
} // namespace torvane
