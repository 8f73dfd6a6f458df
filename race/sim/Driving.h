#pragma once
#include "race/sim/Race.h"

namespace torvane {

// The drivers of all cars: where they look, what they see around them, how they steer and when they lift.

// From the driver's stats; draws his reaction times.
void ComputeDriverStats(Race& race, int car);
// Where the cars stand beside their line.
void InitOffset(Race& race);

void SetLookAheadOffset(Race& race);
void ComputeCollisions(Race& race);
void ComputeAI(Race& race, float delta);

} // namespace torvane
