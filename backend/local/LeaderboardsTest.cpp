/*
 * Tests the boards as a client sees them: a past season, the world, the countries, and the search
 * for teams by name. The tests save a player with chosen points or flag first and then compare his
 * place, the pages around him and the other teams' rows. Nearly all rivals are made up by the
 * backend, so places and scores are checked within tolerances where they needn't be exact.
 */
#include "backend/client/LeaderboardsClient.h"
#include "backend/local/LocalBackendFixture.h"

namespace torvane {
namespace {

using testing::SizeIs;

class LeaderboardsTest : public LocalBackendTest {};

TEST_F(LeaderboardsTest, ASeasonsBestIncludeThePlayer) {
    StoredPlayer player = Load();
    player.LeaguePoints = 10;
    // A million points in season 3 must put him first there. Season 4 has no such result, so the
    // same player mustn't lead it.
    player.PrevSeasonInfo = {.SeasonId = 3, .LeaguePoints = 1000000};
    Save(player);
    for (const auto& [season, isFirst] : {std::pair(3, true), std::pair(4, false)}) {
        const JsonValue rows = Ask(Records::GetLeaderboardRankEndSeasonFromBmb(season));
        // The row is searched as text, so the check doesn't depend on which field holds the id.
        const std::string best = rows.AsArray().front().Write();
        EXPECT_EQ(best.find(std::to_string(backend->PlayerId())) != std::string::npos, isFirst);
    }
}

TEST_F(LeaderboardsTest, APlayerClimbsThroughTheWorld) {
    StoredPlayer player = Load();
    const std::string world = "leaderboard.Season_" + std::to_string(player.Season);
    // As economy.md has him: after his first race, a week, a month, two and four.
    for (const auto& [points, place] :
         {std::pair(30, 580), std::pair(865, 450), std::pair(2790, 230), std::pair(4120, 140), std::pair(7680, 40)}) {
        player.LeaguePoints = points;
        Save(player);
        const RankEntry entry = Ask(LeaderboardsClient::GetEntry(world, backend->PlayerId()));
        // The tolerance grows with the place, in whole numbers: 12 + 29 = 41 around place 580, but
        // 12 + 2 = 14 around place 40.
        EXPECT_NEAR(entry.rank, place, 12 + place / 20) << points;
        EXPECT_EQ(entry.Stat("points"), std::to_string(points));
        // Ranks count from 1 and offsets from 0, so rank - 1 is his own row. The second row is the
        // team right behind him, which can't have more points.
        const auto page = Ask(LeaderboardsClient::GetBoard(world, entry.rank - 1, 2));
        ASSERT_THAT(page, SizeIs(2));
        EXPECT_EQ(page[0].playerId, backend->PlayerId());
        EXPECT_LE(page[1].score, points);
    }
    // A score of his own making doesn't count there.
    Ask(LeaderboardsClient::SetScore(world, 99999, {}));
    // The score set above is far beyond the 7680 points he had last, yet it mustn't make him
    // first.
    EXPECT_GT(Ask(LeaderboardsClient::GetEntry(world, backend->PlayerId())).rank, 1);
}

TEST_F(LeaderboardsTest, EachCountryHasItsBoard) {
    StoredPlayer player = Load();
    player.SelectedFlag = "IS";
    Save(player);
    const auto board = Ask(LeaderboardsClient::GetBoard("Local_IS", 0, 100));
    EXPECT_GE(board.size(), 11U);
    for (size_t i = 0; i < board.size(); ++i) {
        EXPECT_EQ(board[i].rank, static_cast<int32_t>(i) + 1);
        EXPECT_EQ(board[i].Stat("flagID"), "IS");
    }
}

TEST_F(LeaderboardsTest, OtherTeamsMoveALittleFromDayToDayAndStayInTheirDivision) {
    Save(Load());
    // Sorted by id instead of place, so that each team can be compared with itself after places
    // have changed. The player is left out, as only the others are watched.
    const auto readBoard = [&] {
        std::map<int64_t, RankEntry> board;
        for (RankEntry& entry : Ask(LeaderboardsClient::GetBoard("leaderboard.Season_9999", 0, 1000))) {
            if (entry.playerId != backend->PlayerId()) board[entry.playerId] = std::move(entry);
        }
        return board;
    };
    const auto before = readBoard();
    const DateTime now = world->clock.UtcNow();
    world->clock.SetUtcNow(now + std::chrono::days{1});
    EXPECT_EQ(readBoard(), before) << "midnight changes nothing before the next load";
    // Signing in makes the backend load anew, and only from then on may the scores differ.
    Wait(backend->SignInWithDevice("phone"));
    int moved = 0;
    for (const auto& [id, entry] : readBoard()) {
        // at throws for an id that wasn't there before, so no new team may turn up overnight.
        const RankEntry& old = before.at(id);
        moved += entry.score != old.score;
        EXPECT_EQ(entry.Stat("league") + entry.Stat("division"), old.Stat("league") + old.Stat("division"));
        // Up to 750 points the fixed 30 is the larger tolerance; above that a twenty-fifth of the
        // score counts, for example 80 for 2000.
        EXPECT_NEAR(entry.score, old.score, std::max(30.0, old.score / 25)) << entry.Stat("UserName");
        const PublicData shown = Ask(Records::GetPlayerPublicData(entry.Stat("idPlayer")));
        EXPECT_EQ(shown.LeaguePoints, entry.score) << "one team, one truth";
    }
    EXPECT_GT(moved, 300);
}

TEST_F(LeaderboardsTest, TeamsAreFoundByTheirNames) {
    Save(Load());
    // Spaces and signs arrive escaped with a backslash, and upper or lower case doesn't matter,
    // not even for an accented letter. The last pattern stands for a literal ".*" and must find
    // nothing, which the empty name expresses.
    for (const auto& [pattern, name] :
         {std::pair("\u00c9CURIE DU", "\u00c9curie du Dimanche"), std::pair("Route\\ 66", "Route 66 Regulars"),
          std::pair("otter\\ &", "Otter & Sons"), std::pair("\\.\\*", "")}) {
        const std::vector<std::string> found = Ask(Records::FindPlayersByName(pattern));
        ASSERT_EQ(found.size(), *name ? 1U : 0U) << pattern;
        if (*name) EXPECT_EQ(ParseJson<StoredPlayer>(found[0]).Name, name);
    }
    const std::vector<std::string> many = Ask(Records::FindPlayersByName("de"));
    // The answer ends at twenty names. Those beginning with the pattern come first, so the last
    // one merely contains it.
    ASSERT_EQ(many.size(), 20U);
    EXPECT_TRUE(ParseJson<StoredPlayer>(many.front()).Name.starts_with("De ")) << "more than twenty only contain it";
    EXPECT_FALSE(ParseJson<StoredPlayer>(many.back()).Name.starts_with("De"));
}

} // namespace
} // namespace torvane
