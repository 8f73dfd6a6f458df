#pragma once
#include "race/sim/Race.h"

namespace torvane {

// The drivers of all cars: where they look, what they see around them, how they steer and when they lift.

// Ready for a new run: each driver's skill from his stats, with reaction times drawn, and where his car stands beside
// its line.
void InitDriving(Race& race);

void SetLookAheadOffset(Race& race);
void ComputeCollisions(Race& race);
void ComputeAI(Race& race, float delta);

} // namespace torvane
