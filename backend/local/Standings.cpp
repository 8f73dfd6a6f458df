/*
 * Ranks the player among the rival teams of a given day and finds places in that list.
 */
#include "backend/local/Standings.h"

#include "backend/local/Accounts.h"
#include "backend/local/PublicProfile.h"

#include <algorithm>

namespace torvane {

RivalLeague::Day LoadDay(const ServerContext& context) {
    // Without an earlier load, today counts.
    return DateOf(FindLastSeen(context, context.playerId).value_or(context.now));
}

RivalLeague::Day LastDayOf(int32_t season) { return DateOf(SeasonStart(season + 1)) - std::chrono::days{1}; }

std::vector<SmallPlayerDataStruct> StandingsOn(const ServerContext& context, RivalLeague::Day day,
                                               const StoredPlayer& player) {
    std::vector<SmallPlayerDataStruct> teams = context.league.TeamsOn(day);
    std::ranges::stable_sort(teams, std::greater(), &SmallPlayerDataStruct::LeaguePoints);
    if (player.PlayerId.empty()) return teams;
    // Finds the first team with no more points than his: among 50, 40, 40 and 30, a player with 40
    // goes to index 1, second place. This needs the descending order made above.
    const auto place =
        std::ranges::lower_bound(teams, player.LeaguePoints, std::greater(), &SmallPlayerDataStruct::LeaguePoints);
    teams.insert(place, MakeSmallData(context.content, player, {}, {}));
    return teams;
}

int32_t PlaceIn(const std::vector<SmallPlayerDataStruct>& standings, std::string_view playerId) {
    // A linear search, as the list isn't sorted by id.
    const auto found = std::ranges::find(standings, playerId, &SmallPlayerDataStruct::PlayerId);
    return found == standings.end() ? 0 : static_cast<int32_t>(found - standings.begin()) + 1;
}

} // namespace torvane
