#include "backend/local/RaceDraw.h"

#include "backend/client/content/RaceParameters.h"
#include "backend/client/records/Player.h"
#include "core/kinds/TutorialState.h"
#include "engine/base/EnumNames.h"
#include "engine/base/LimitedSum.h"

#include <algorithm>

namespace torvane {
namespace {

constexpr int kEndurance = 1;
constexpr int kWinsForDraft = 3;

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
bool IsTutorialDone(const Player& player) {
    const auto state = EnumFromName<TutorialState>(player.TutorialProgression);
    return state && *state >= TutorialState::DONE;
}

// Wins count up from 0 and losses down.
int CountStreak(int streak, bool isWon) { return isWon ? std::max(0, streak) + 1 : std::min(0, streak) - 1; }

} // namespace

JsonValue Draw(ServerContext& context, int lastGRCategoryPlayed, int playerPos1, int playerPos2, int, int, int,
               int raceType, int rivalPos1, int rivalPos2, int bestLapBonusPoint, int lastGRCategoryAvailable,
               std::vector<int> userLpPerCat) {
    if (!context.store.Find("players", context.playerId)) throw std::invalid_argument("There is no player to draw for");
    const ServerContent& content = context.content;
    const auto races = content.Constant<std::vector<RaceParameters>>("metadata.cloudCodeConstants.payToPlayParameters");
    const auto table = content.Constant<EndRaceRewards>("metadata.cloudCodeConstants.EndRaceRewards");
    const auto parameters = content.Constant<DrawParameters>("metadata.cloudCodeConstants.DrawParameters");
    const std::vector<int>& points = raceType == kEndurance ? table.RacePointsEndurance : table.RacePointsSprint;
    const PayToPlayParameters& cups = raceType == kEndurance ? races.at(0).dataEndurance : races.at(0).dataSprint;

    const int mine = PointsFor(points, playerPos1) + PointsFor(points, playerPos2) + bestLapBonusPoint;
    const int rivals = PointsFor(points, rivalPos1) + PointsFor(points, rivalPos2);
    const bool isWon = mine >= rivals;

    Player player = context.LoadOwn<Player>("players");
    // The loss was charged when the race began.
    const int previous = LimitedSum(player.LeaguePoints, player.InRaceLeaguePoints);
    player.PrevLeaguePoints = player.LeaguePoints = previous;
    const int32_t league = content.ladder.PlaceOf(previous).league;
    if (lastGRCategoryPlayed >= 0 && lastGRCategoryPlayed < std::ssize(userLpPerCat)) {
        const auto category = static_cast<size_t>(lastGRCategoryPlayed);
        const auto changeIf = [&](bool won) {
            return CupsFor(cups, races[0].dataBonusLeaguePoints, lastGRCategoryPlayed, league, won);
        };
        // Whoever has no car yet for his newest category races there, or in one between, with the best one below.
        if (lastGRCategoryPlayed >= lastGRCategoryAvailable) {
            player.LeaguePoints = std::max(content.ladder.FloorOf(previous), previous + changeIf(isWon));
        }
        userLpPerCat[category] = std::max(0, userLpPerCat[category] + changeIf(isWon));
        player.LpPerCategory = userLpPerCat;
    }
    const LeagueLadder::Place place = content.ladder.PlaceOf(player.LeaguePoints);
    player.League = place.league;
    player.Division = place.division;
    player.InRaceLeaguePoints = 0;
    player.WinStreak = CountStreak(player.WinStreak.value_or(0), isWon);
    player.RankedWinStreak = !isWon ? 0 : player.RankedWinStreak == kWinsForDraft ? 1 : player.RankedWinStreak + 1;
    // One that the player hasn't had yet waits on his record.
    const bool opensDraft = player.RankedWinStreak == kWinsForDraft;
    player.OpenCardDraft = opensDraft || player.OpenCardDraft == 1 ? 1 : 0;
    const auto rank = static_cast<size_t>(LeagueLadder::RankOf(league)) - 1;
    player.CardDraftRarityIndex = parameters.cardDraftRarity.at(rank);
    // The device adds the same when it hears of it; whoever ends the game before has it all the same.
    const auto last = static_cast<int>(parameters.xp.size());
    const int xp = PointsFor(parameters.xp, BetterPlace(playerPos1, playerPos2, last));
    if (IsTutorialDone(player)) player.Xp = LimitedSum(player.Xp, raceType == kEndurance ? 2 * xp : xp);
    context.SaveOwn("players", player);

    return JsonValue::Object{{"player", ToJson(player).Write()},
                             {"previousLeaguePoints", previous},
                             {"LeaguePoints", player.LeaguePoints},
                             {"xp", xp},
                             {"Points", mine},
                             {"rankedWinStreak", player.RankedWinStreak},
                             {"openCardDraft", opensDraft ? 1 : 0},
                             {"cardDraftRarityIndex", *player.CardDraftRarityIndex}};
}

} // namespace torvane
