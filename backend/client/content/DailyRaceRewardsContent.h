/*
 * Holds plain and VIP rewards as two separate lists of the same record type, whose lengths may
 * differ.
 */
#pragma once
#include "backend/client/records/DailyRaceData.h"
#include "engine/base/Members.h"

#include <cstdint>
#include <vector>

namespace torvane {

// What daily races give.
struct DailyRaceRewardsContent {
    std::vector<RewardStruct> rewards;
    std::vector<RewardStruct> vipRewards;
    MEMBERS(rewards, vipRewards)

    static constexpr const char* kContentType = "metadata.dailyRaceRewards";
};

} // namespace torvane
