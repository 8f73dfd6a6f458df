/*
 * Brings three sources into the same kind of row: a backend entry with its stats as text, another
 * team's data and the player's own record. Only Read fills in a rank. Rows from either Of keep 0
 * until whoever builds the board numbers them.
 */
#include "social/rules/LeaderBoardEntry.h"

#include "engine/base/ParseNumber.h"
#include "player/races/RaceMemory.h"

#include <algorithm>

namespace torvane {

std::optional<LeaderBoardEntry> LeaderBoardEntry::Read(const RankEntry& entry) {
    const auto points = ParseNumber(entry.Stat("points"));
    // Only unreadable points cost an entry its row: points of "" drop it, while unreadable
    // playedRaces count as 0.
    if (!points) return std::nullopt;
    return LeaderBoardEntry{.PlayerId = entry.Stat("idPlayer"),
                            .Rank = entry.rank,
                            .TeamName = entry.Stat("UserName"),
                            .Country = entry.Stat("flagID"),
                            .Pts = *points,
                            .PlayedRaces = ParseNumber(entry.Stat("playedRaces")).value_or(0),
                            .HasPurchasedVipSubscription = entry.Stat("hasPurchasedVipSubscription") == "true"};
}

// Another team has at least one race here, so 0 becomes 1; the player's own count is taken
// unchanged.
LeaderBoardEntry LeaderBoardEntry::Of(const SmallPlayerDataStruct& team) {
    return {.PlayerId = team.PlayerId,
            .TeamName = team.Name,
            .Country = team.SelectedFlag,
            .Pts = team.LeaguePoints,
            .PlayedRaces = std::max(1, team.TotalRankedRaces),
            .HasPurchasedVipSubscription = team.HasPurchasedVipSubscription};
}

LeaderBoardEntry LeaderBoardEntry::Of(const UserService& player) {
    return {.PlayerId = player.User.PlayerId,
            .TeamName = player.User.username,
            .Country = player.User.selectedFlag,
            .Pts = player.User.LeaguePoints(),
            .PlayedRaces = player.Part<RaceMemory>().TotalRankedRaces,
            .HasPurchasedVipSubscription = player.User.IsVipSubscriptionActive()};
}

} // namespace torvane
