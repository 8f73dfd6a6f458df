#pragma once
#include "race/sim/Race.h"

namespace torvane {

// The teams' decisions. They hear the events of this step, which begin at `firstEvent`, and give orders.
void UpdateOpponents(Race& race, size_t firstEvent);

} // namespace torvane
