#pragma once
#include "cards/rules/Reward.h"

namespace torvane {

// What the player really gets for a promise. Jokers would be worth nothing to him once he has all cars of their
// category: in their place come blueprints that he can trade, of the car of which he has the fewest to spare.
Reward GivenReward(const Reward& promised);

} // namespace torvane
