#pragma once
#include "race/sim/Race.h"

namespace torvane {

// The stages of a step that move the cars. Each runs over all cars before the next one begins.

// Forces from throttle, steering, air and ground.
void ComputePhysics(Race& race);
// Wears the tyres and weakens the car by what they have lost.
void ComputeTireDegradation(Race& race, float delta);
void ComputeDriveModeAndBoost(Race& race, float delta);
void ApplyVelocities(Race& race, float delta);

} // namespace torvane
