#pragma once
#include "race/sim/Race.h"

namespace torvane {

// The stages that empty tanks and wear cars down. A car that is out of either breaks down, and retires once it stands.
void ComputeFuel(Race& race);
void ComputeReliability(Race& race, float delta);

} // namespace torvane
