#pragma once
#include "engine/scene/Task.h"
#include "social/rules/LeaderBoardEntry.h"
#include "social/rules/LeaderboardType.h"

namespace torvane {

// The rankings of the running season by league points: of the world, of those who race under the player's flag, and of
// his friends. Nothing is kept: each call asks the backend again.
namespace SeasonLeaderboards {

using Page = std::vector<LeaderBoardEntry>;
inline constexpr int32_t kPageSize = 100;

// The best first, without so many of them. The friends' board is whole, with the player in it, and its places count
// among them. None when it can't be had.
Task<std::optional<Page>> QueryLeaderboard(LeaderboardType type, int32_t offset = 0);
// The page on which the player stands, or the first one.
Task<std::optional<Page>> QueryMyRank(LeaderboardType type);
// His place in the world; 0 for none.
Task<int32_t> LoadMyRank();

} // namespace SeasonLeaderboards

} // namespace torvane
