#pragma once
#include "cards/rules/Reward.h"

namespace torvane {

// What the player really gets for a promise. Jokers would be worth nothing to him once he has all cars of their
// category: in their place come blueprints that he can trade, those of another car each day.
Reward GivenReward(const Reward& promised);

} // namespace torvane
