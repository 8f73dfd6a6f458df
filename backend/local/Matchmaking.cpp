/*
 * Picks the teams that a player races against. Both functions let RivalLeague choose, store the
 * result as the player's "opponents" and return it; kFunctions ties them to the names of their
 * requests. An ordinary search goes by the player's points and passes on whom he met last, while
 * the tutorial starts from 0 points with a fixed seed.
 */
#include "backend/local/RivalLeague.h"
#include "backend/local/ServerFunctions.h"
#include "backend/local/StoredPlayer.h"

#include <algorithm>

namespace torvane {
namespace {

MatchMakingResultStrings GetMatchMakingOpponents(ServerContext& context, int requestedOpponentAmount,
                                                 bool isDailyRace) {
    auto player = context.LoadOwn<StoredPlayer>("players");
    const int32_t points =
        isDailyRace ? context.league.PointsInLentCar(player.LeaguePoints, player.LentCarForm) : player.LeaguePoints;
    // A negative amount becomes 0; cast directly, -1 would be an enormous size.
    const auto amount = static_cast<size_t>(std::max(0, requestedOpponentAmount));
    const MatchMakingResultStrings found =
        context.league.FindOpponents(points, amount, player.PreviousOpponents, context.random);
    // LoadOwn also gives a record when none is stored, and saving that one would create a player
    // before his first save.
    if (context.store.Find("players", context.playerId)) {
        player.PreviousOpponents = found.opponentsId;
        context.SaveOwn("players", player);
    }
    context.SaveOwn("opponents", found);
    return found;
}

// The same ones in every tutorial.
MatchMakingResultStrings GetTutoMatchMakingOpponents(ServerContext& context, std::string tutoRaceJson) {
    constexpr size_t kOpponents = 6;
    // The seed is the first character, so "0" gives 48 each time. An empty text has no first
    // character and gets 0.
    Random random(tutoRaceJson.empty() ? 0 : tutoRaceJson.front());
    const MatchMakingResultStrings found = context.league.FindOpponents(0, kOpponents, {}, random);
    context.SaveOwn("opponents", found);
    return found;
}

const ServerFunctions kFunctions{{"MatchMakingMicroservice.GetMatchMakingOpponents", GetMatchMakingOpponents},
                                 {"MatchMakingMicroservice.GetTutoMatchMakingOpponents", GetTutoMatchMakingOpponents}};

} // namespace
} // namespace torvane
