#pragma once
#include "cards/rules/Reward.h"
#include "progression/rules/Quest.h"

namespace torvane {

// Some quests bring nothing but their points.
std::optional<Reward> RewardOf(const Quest& quest);

} // namespace torvane
