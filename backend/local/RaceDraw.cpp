#include "backend/local/RaceDraw.h"

#include "backend/client/content/RaceParameters.h"
#include "backend/local/ServerFunctions.h"
#include "core/kinds/TutorialState.h"
#include "engine/base/EnumNames.h"
#include "engine/base/LimitedSum.h"

#include <algorithm>

namespace torvane {
namespace {

constexpr int kEndurance = 1;
constexpr int kWinsForDraft = 3;

// The player's last one, so that its result can be told again.
struct SettledRace {
    std::string requestId;
    int32_t xp = 0;
    bool opensDraft = false;
    std::string answer;
    MEMBERS(requestId, xp, opensDraft, answer)
};

struct DrawParameters {
    // By the place of the better car, and by league from the lowest up.
    std::vector<int> xp;
    std::vector<int> cardDraftRarity;
    MEMBERS(xp, cardDraftRarity)
};

// Places count from 1; -1 is none.
int PointsFor(const std::vector<int>& table, int position) {
    return position >= 1 && position <= std::ssize(table) ? table[static_cast<size_t>(position - 1)] : 0;
}

// Without one for either car it is the last place.
int BetterPlace(int one, int other, int last) {
    const auto orLast = [last](int place) { return place < 1 ? last : std::min(place, last); };
    return std::min(orLast(one), orLast(other));
}

// Beginners learn nothing yet.
bool IsTutorialDone(const StoredPlayer& player) {
    const auto state = EnumFromName<TutorialState>(player.TutorialProgression);
    return state && *state >= TutorialState::DONE;
}

// Wins count up from 0 and losses down.
int CountStreak(int streak, bool isWon) { return isWon ? std::max(0, streak) + 1 : std::min(0, streak) - 1; }

// The cups of the race's category, and the league points that follow from them.
void SettleCups(const ServerContent& content, const RaceReport& race, bool isWon, StoredPlayer& player) {
    // The loss was charged when the race began.
    const int before = LimitedSum(player.LeaguePoints, player.InRaceLeaguePoints);
    player.PrevLeaguePoints = player.LeaguePoints = before;
    player.InRaceLeaguePoints = 0;
    const int32_t category = race.lastGRCategoryPlayed;
    if (category >= 0 && category < std::ssize(race.userLpPerCat)) {
        const auto tables =
            content.Constant<std::vector<RaceParameters>>("metadata.cloudCodeConstants.payToPlayParameters").at(0);
        const int change =
            CupsFor(race.raceType == kEndurance ? tables.dataEndurance : tables.dataSprint,
                    tables.dataBonusLeaguePoints, category, content.ladder.PlaceOf(before).league, isWon);
        // Whoever has no car yet for his newest category races there, or in one between, with the best one below. Only
        // the newest gives cups, and his record has what he was shown.
        const bool isPromised = !player.OpenRace || player.OpenRace->GivesCups;
        if (isPromised && category >= race.lastGRCategoryAvailable) {
            player.LeaguePoints = std::max(content.ladder.FloorOf(before), before + change);
        }
        player.LpPerCategory = race.userLpPerCat;
        int32_t& cups = player.LpPerCategory[static_cast<size_t>(category)];
        cups = std::max(0, cups + change);
    }
    const LeagueLadder::Place place = content.ladder.PlaceOf(player.LeaguePoints);
    player.League = place.league;
    player.Division = place.division;
}

// True when a draft of cards comes of it.
bool CountRace(bool isWon, StoredPlayer& player) {
    player.WinStreak = CountStreak(player.WinStreak.value_or(0), isWon);
    player.RankedWinStreak = !isWon ? 0 : player.RankedWinStreak == kWinsForDraft ? 1 : player.RankedWinStreak + 1;
    const bool opensDraft = player.RankedWinStreak == kWinsForDraft;
    // One that the player hasn't had yet waits on his record.
    player.OpenCardDraft = opensDraft || player.OpenCardDraft == 1 ? 1 : 0;
    return opensDraft;
}

SettledRace Settle(ServerContext& context, const RaceReport& race) {
    if (!context.store.Find("players", context.playerId)) throw std::invalid_argument("There is no player to draw for");
    const ServerContent& content = context.content;
    const auto table = content.Constant<EndRaceRewards>("metadata.cloudCodeConstants.EndRaceRewards");
    const auto parameters = content.Constant<DrawParameters>("metadata.cloudCodeConstants.DrawParameters");
    const std::vector<int>& points = race.raceType == kEndurance ? table.RacePointsEndurance : table.RacePointsSprint;
    const int mine = PointsFor(points, race.playerPos1) + PointsFor(points, race.playerPos2) + race.bestLapBonusPoint;
    const int rivals = PointsFor(points, race.rivalPos1) + PointsFor(points, race.rivalPos2);
    const bool isWon = mine >= rivals;

    auto player = context.LoadOwn<StoredPlayer>("players");
    SettleCups(content, race, isWon, player);
    const bool opensDraft = CountRace(isWon, player);
    const int32_t league = content.ladder.PlaceOf(player.PrevLeaguePoints).league;
    player.CardDraftRarityIndex = parameters.cardDraftRarity.at(static_cast<size_t>(LeagueLadder::RankOf(league)) - 1);
    // The device adds the same when it hears of it; whoever ends the game before has it all the same.
    const auto last = static_cast<int>(parameters.xp.size());
    const int xp = PointsFor(parameters.xp, BetterPlace(race.playerPos1, race.playerPos2, last));
    const int gained = !IsTutorialDone(player) ? 0 : race.raceType == kEndurance ? 2 * xp : xp;
    player.Xp = LimitedSum(player.Xp, gained);
    player.OpenRace.reset();
    context.SaveOwn("players", player);
    const JsonValue answer = JsonValue::Object{{"player", ToJson(player).Write()},
                                               {"previousLeaguePoints", player.PrevLeaguePoints},
                                               {"LeaguePoints", player.LeaguePoints},
                                               {"xp", xp},
                                               {"Points", mine},
                                               {"rankedWinStreak", player.RankedWinStreak},
                                               {"openCardDraft", opensDraft ? 1 : 0},
                                               {"cardDraftRarityIndex", *player.CardDraftRarityIndex}};
    return {context.requestId, gained, opensDraft, answer.Write()};
}

} // namespace

JsonValue Draw(ServerContext& context, int lastGRCategoryPlayed, int playerPos1, int playerPos2, int sponsorMultiplier,
               int objectiveIncome, int leaguePointsDiff, int raceType, int rivalPos1, int rivalPos2,
               int bestLapBonusPoint, int lastGRCategoryAvailable, std::vector<int> userLpPerCat) {
    auto last = context.LoadOwn<SettledRace>(kSettledRaces);
    if (context.requestId.empty() || last.requestId != context.requestId) {
        last = Settle(context, {lastGRCategoryPlayed, playerPos1, playerPos2, sponsorMultiplier, objectiveIncome,
                                leaguePointsDiff, raceType, rivalPos1, rivalPos2, bestLapBonusPoint,
                                lastGRCategoryAvailable, std::move(userLpPerCat)});
        context.SaveOwn(kSettledRaces, last);
    }
    return JsonValue::Parse(last.answer);
}

void KeepRaceResult(const ServerContext& context, const StoredPlayer& stored, StoredPlayer& saved) {
    // Hardly any save has one, and the settled race is long to read.
    if (!saved.OpenRace) return;
    const auto last = context.LoadOwn<SettledRace>(kSettledRaces);
    if (saved.OpenRace->RequestId != last.requestId) return;
    saved.OpenRace.reset();
    saved.Xp = LimitedSum(saved.Xp, last.xp);
    if (last.opensDraft) saved.OpenCardDraft = 1;
    saved.CardDraftRarityIndex = stored.CardDraftRarityIndex;
    saved.LeaguePoints = stored.LeaguePoints;
    saved.PrevLeaguePoints = stored.PrevLeaguePoints;
    saved.InRaceLeaguePoints = stored.InRaceLeaguePoints;
    saved.LpPerCategory = stored.LpPerCategory;
    saved.League = stored.League;
    saved.Division = stored.Division;
    saved.WinStreak = stored.WinStreak;
    saved.RankedWinStreak = stored.RankedWinStreak;
}

namespace {

const ServerFunctions kFunctions{{"MatchMakingMicroservice.Draw", Draw}};

} // namespace
} // namespace torvane
