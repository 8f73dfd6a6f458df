#pragma once
#include "cards/rules/Reward.h"
#include "engine/device/Store.h"

#include <optional>

namespace torvane {

// What the payouts of a product come to. Cards, boosters, money and liveries are rewards like all others. Blueprints
// that a car has no use for any more come as jokers of its category; `car`: whose missing ones were bought.
Rewards RewardsOf(const std::vector<Payout>& payouts, std::optional<int32_t> car = std::nullopt);

// The rest, in the frame in which the rewards are given: club, race pass, spins of the prize wheel, and cars that are
// whole now.
void GiveUnlocks(const std::vector<Payout>& payouts, std::optional<int32_t> car = std::nullopt);

} // namespace torvane
