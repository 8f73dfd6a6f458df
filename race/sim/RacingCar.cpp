/*
 * Sets a car back, wholly for a new run or just in its motion.
 */
#include "race/sim/RacingCar.h"

namespace torvane {

// The old values are read before the assignment replaces them.
void RacingCar::Init() { *this = {.position = position, .angle = angle, .steerAngle = steerAngle}; }

void RacingCar::ResetSpeed() {
    velocity = {};
    angularVelocity = steerAngle = throttle = brake = 0;
    boost = 1;
}

} // namespace torvane
