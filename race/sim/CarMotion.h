#pragma once
#include "engine/base/Vector2.h"

namespace torvane {

// What moves a car, from one stage of the step to the next.
struct CarMotion {
    // Sideways and forward, as seen from the car.
    Vector2 localVelocity;
    // Rounded to a hundredth.
    float velocityMagnitude = 0;
    // From the forces alone, and with what tyres, pace and boost leave of them.
    Vector2 acceleration;
    float angularAcceleration = 0;
    Vector2 trueAcceleration;
    float trueAngularAcceleration = 0;
};

} // namespace torvane
