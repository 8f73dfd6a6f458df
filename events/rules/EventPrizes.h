#pragma once
#include "backend/client/content/UpgradableReward.h"
#include "cards/rules/Reward.h"

#include <optional>

namespace torvane {

// What the player gets for a step of an event now: a car that he has complete comes as jokers of its category. None for
// what doesn't exist.
std::optional<Reward> RewardOf(const UpgradableReward::Step& step);

} // namespace torvane
