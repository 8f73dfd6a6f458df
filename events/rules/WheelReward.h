#pragma once
#include "backend/client/records/CalendarReward.h"

#include <vector>

namespace torvane {

// From what the prizes of the wheel are drawn. Each table has a row for each league, the lowest first.
struct WheelReward {
    using Table = std::vector<std::vector<CalendarReward>>;
    // How many of the six prizes come from the rare ones.
    int32_t rareRewardSlots = 0;
    Table FreeRewards;
    Table FreeRareRewards;
    Table PaidRewards;
    Table PaidRareRewards;
    MEMBERS(rareRewardSlots, FreeRewards, FreeRareRewards, PaidRewards, PaidRareRewards)
};

} // namespace torvane
