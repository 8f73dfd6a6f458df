#pragma once
#include "race/sim/Race.h"

namespace torvane {

// The opponents' teams decide in all races but the tutorial's, where most of them follow a script.

// Before the race's first lap: each team may use its boosts, and its cars get the first tyres of their plans.
void PrepareOpponents(Race& race);
// Wakes the teams, or lets them rest.
void EnableAI(Race& race, bool value);
// They hear the events of this step, which begin at `firstEvent`, and give orders.
void UpdateOpponents(Race& race, size_t firstEvent);

} // namespace torvane
