#pragma once
#include "backend/client/records/RankEntry.h"
#include "backend/client/records/SmallPlayerDataStruct.h"
#include "player/record/UserService.h"

namespace torvane {

// One team's place on a season's board.
struct LeaderBoardEntry {
    std::string PlayerId;
    // Below 1: none.
    int32_t Rank = 0;
    std::string TeamName;
    // The flag's code.
    std::string Country;
    int32_t Pts = 0;
    int32_t PlayedRaces = 0;
    bool HasPurchasedVipSubscription = false;

    // None for an entry without points.
    static std::optional<LeaderBoardEntry> Read(const RankEntry& entry);
    static LeaderBoardEntry Of(const SmallPlayerDataStruct& team);
    static LeaderBoardEntry Of(const UserService& player);

    bool operator==(const LeaderBoardEntry&) const = default;
};

} // namespace torvane
