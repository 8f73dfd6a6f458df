#pragma once
#include "backend/client/ServerCall.h"
#include "backend/client/records/RankEntry.h"

namespace torvane {

// The boards on which players are ranked, by id: "leaderboard.Season_12" for the world in that season, "Local_FR" for a
// country. Calls go through MSCallHelper.
struct LeaderboardsClient {
    static constexpr const char* kService = "Leaderboards";

    // The best first; `offset` leaves out so many of them.
    static auto GetBoard(const std::string& id, int32_t offset, int32_t count) {
        return MakeCall<std::vector<RankEntry>>(kService, "GetBoard", false, id, offset, count);
    }
    static auto GetEntry(const std::string& id, int64_t playerId) {
        return MakeCall<RankEntry>(kService, "GetEntry", false, id, playerId);
    }
    // The player and his friends, with their places on the whole board.
    static auto GetFriendsEntries(const std::string& id) {
        return MakeCall<std::vector<RankEntry>>(kService, "GetFriendsEntries", false, id);
    }
    // The signed-in player's own. Boards of league points ignore it: they read his record.
    static auto SetScore(const std::string& id, double score, const std::map<std::string, std::string>& stats) {
        return MakeCall<JsonValue>(kService, "SetScore", false, id, score, stats);
    }
};

} // namespace torvane
