#pragma once
#include "backend/client/records/CalendarReward.h"
#include "backend/client/records/Player.h"
#include "cards/rules/Reward.h"

namespace torvane {

// What the documents of daily races, prize wheel and calendar promise. Empty for what can't be given, which is an error
// in the log, and for a discount, which the shop gives.
Rewards RewardsOf(const RewardStruct& prize);
Rewards RewardsOf(const CalendarReward& gift);

} // namespace torvane
