/*
 * Checks whom the player meets and what a race brings him. The backend works from the stored
 * record, so the tests save the points, cards or liveries they need before they ask. Opponents
 * come back as ids, and each team is then looked up by its id.
 */
#include "backend/local/LocalBackendFixture.h"

#include <set>

namespace torvane {
namespace {

using testing::SizeIs;

class MatchmakingTest : public LocalBackendTest {};

TEST_F(MatchmakingTest, OpponentsAreNearAndChange) {
    StoredPlayer player = Load();
    player.LeaguePoints = 1500;
    Save(player);
    std::set<std::string> met;
    for (int race = 0; race < 2; ++race) {
        const auto found = Ask(Match::GetMatchMakingOpponents(6, false));
        EXPECT_THAT(found.opponentsId, testing::Contains(found.rivalId));
        // Two searches of six teams give 12 different ids only if the second avoids those of the
        // first, which the backend remembers in the player's record.
        met.insert(found.opponentsId.begin(), found.opponentsId.end());
        for (const std::string& id : found.opponentsId) {
            const auto team = Ask(Match::FindMatchmakePlayerData(id));
            // With 1500 points the teams may have between 800 and 2200.
            EXPECT_NEAR(team.LeaguePoints, 1500, 700);
            const auto inSlot = [&](int slot) { return std::ranges::count(team.items, slot, &ItemStruct::Slot); };
            EXPECT_EQ(inSlot(-1), 1);
            EXPECT_EQ(inSlot(-2), 1);
            const auto profile = Ask(Match::GetOpponentPublicData(id));
            EXPECT_GT(profile.Pi, 0);
            EXPECT_LE(profile.Pi, profile.MaxPi);
        }
    }
    EXPECT_THAT(met, SizeIs(12)) << "nobody twice in a row";
    // In lent cars nearly the same teams suit a whole league, and those of the top league meet teams from far below.
    // Whoever wins there meets stronger ones.
    for (const auto& [points, form, rivals] :
         {std::tuple(1400, 0, 1453), std::tuple(2399, 0, 1619), std::tuple(5000, 0, 1903), std::tuple(5000, 10, 2403),
          std::tuple(7000, 15, 5236)}) {
        player = Load();
        player.LeaguePoints = points;
        player.LentCarForm = form;
        Save(player);
        for (const std::string& id : Ask(Match::GetMatchMakingOpponents(6, true)).opponentsId) {
            // The search for a daily race first converts the points. 1400 and 2399 lie 999 apart,
            // but their rivals only 1619 - 1453 = 166. At 5000 points a form of 10 instead of 0
            // raises the rivals by 500, from 1903 to 2403.
            EXPECT_NEAR(Ask(Match::FindMatchmakePlayerData(id)).LeaguePoints, rivals, 400);
        }
    }
}

TEST_F(MatchmakingTest, ATeamIsRatedByItsCardsAsTheyWereBeforeTheirLastLevel) {
    const auto ratingAt = [this](int32_t level) {
        // Only the second card changes. Its level 2 counts as 1, and level 1 can't count as less,
        // so both give the same rating; level 3 counts as 2 and gives more.
        Own({{.Id = 1001, .Level = 2, .IsUsed = true}, {.Id = 2100, .Level = level, .IsUsed = true}});
        return Ask(Records::GetPlayerPublicData(std::to_string(backend->PlayerId()))).Pi;
    };
    EXPECT_EQ(ratingAt(2), ratingAt(1));
    EXPECT_GT(ratingAt(3), ratingAt(2));
}

TEST_F(MatchmakingTest, EverybodyDrivesOneCarOfARace) {
    const std::vector<ItemStruct> own{{.Id = 4007, .Slot = -1, .IsUsed = true},
                                      {.Id = 4013, .Slot = -2, .IsUsed = true}};
    Own(own);
    StoredPlayer player = Load();
    for (const int32_t points : {0, 900, 1800, 3000, 5000, 8000}) {
        player.LeaguePoints = points;
        Save(player);
        // 0 points stand for the tutorial's search here, the other values for the ordinary one.
        const auto found =
            Ask(points == 0 ? Match::GetTutoMatchMakingOpponents("0") : Match::GetMatchMakingOpponents(6, false));
        // Two own drivers and two of each of the six teams make 14. The multiset shows that none
        // is missing, the set that none drives twice.
        std::multiset<int32_t> drivers{own[0].Id, own[1].Id};
        for (const std::string& id : found.opponentsId) {
            for (const ItemStruct& card : Ask(Match::FindMatchmakePlayerData(id)).items) {
                if (card.Slot == -1 || card.Slot == -2) drivers.insert(card.Id);
            }
        }
        EXPECT_THAT(drivers, SizeIs(14)) << points;
        EXPECT_THAT(std::set(drivers.begin(), drivers.end()), SizeIs(14)) << points;
    }
}

TEST_F(MatchmakingTest, NobodyRacesInTheColoursOfThePlayer) {
    StoredPlayer player = Load();
    player.UsedLiveries = {101401, 101503};
    Save(player);
    for (const std::string& id : Ask(Match::GetMatchMakingOpponents(6, false)).opponentsId) {
        // Neither of the two expected liveries is one that the player uses.
        EXPECT_THAT(Ask(Match::FindMatchmakePlayerData(id)).UsedLiveries, testing::ElementsAre(101402, 101501));
    }
}

TEST_F(MatchmakingTest, RacesMovePointsWithinTheLeague) {
    StoredPlayer player = Load();
    // The race starts from 480 + 20 = 500 points, and the win brings 40, which makes 540. The same
    // 40 are added to the 30 of the first category.
    player.LeaguePoints = 480;
    player.InRaceLeaguePoints = 20;
    player.WinStreak = 0;
    player.TutorialProgression = "DONE";
    Save(player);
    // The second car comes in right behind the first: race(1, 4) means places 1 and 2 against 4
    // and 5.
    const auto race = [&](int place, int rival, int bestCategory = 0) {
        return Ask(Match::Draw({.playerPos1 = place,
                                .playerPos2 = place + 1,
                                .rivalPos1 = rival,
                                .rivalPos2 = rival + 1,
                                .lastGRCategoryAvailable = bestCategory,
                                .userLpPerCat = {30, 0, 0, 0, 0}}));
    };
    const auto value = [](const JsonValue& answer, const char* name) { return answer.Find(name)->AsInteger<int>(); };
    JsonValue answer = race(1, 4);
    EXPECT_EQ(value(answer, "previousLeaguePoints"), 500);
    EXPECT_EQ(value(answer, "LeaguePoints"), 540);
    EXPECT_EQ(Load().League, 4);
    EXPECT_EQ(Load().LpPerCategory.at(0), 30 + 40);
    EXPECT_EQ(Load().Xp, player.Xp + value(answer, "xp"));
    for (int i = 0; i < 3; ++i) answer = race(9, 1);
    EXPECT_EQ(value(answer, "LeaguePoints"), 500) << "nobody falls out of a league";
    // The win made the streak 1. The first defeat turns it to -1 instead of 0, and the next two
    // take it to -3.
    EXPECT_EQ(Load().WinStreak, -3);
    EXPECT_GT(value(race(-1, 1), "xp"), 0) << "whoever doesn't finish has learnt something";
    // Of four wins in a row after the defeats, the third alone opens a card draft.
    for (const int openDraft : {0, 0, 1, 0}) EXPECT_EQ(value(race(1, 4), "openCardDraft"), openDraft);
    EXPECT_EQ(value(race(1, 4, 1), "LeaguePoints"), Load().PrevLeaguePoints) << "he has a better car at home";
    // Nobody has a car below the lowest category, but he may lack one for his newest.
    EXPECT_GT(value(race(1, 4, -1), "LeaguePoints"), Load().PrevLeaguePoints);
    player = Load();
    // The saved OpenRace says that this race gives no cups, so the same call that has just brought
    // points now leaves them as they were.
    player.OpenRace = {.GivesCups = false};
    Save(player);
    EXPECT_EQ(value(race(1, 4, -1), "LeaguePoints"), Load().PrevLeaguePoints) << "it was in a category between";
}

} // namespace
} // namespace torvane
