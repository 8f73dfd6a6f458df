#pragma once
#include "engine/base/Trigonometry.h"
#include "engine/base/Vector2.h"

namespace torvane {

// One car on the plane. Its x is the world's z and its y the world's x: angle 0 looks along the world's z, and angles
// and steering grow to the right.
struct RacingCar {
    Vector2 position;
    Vector2 velocity;
    float angle = 0;
    float angularVelocity = 0;
    float steerAngle = 0;
    // In the unit of CarVO::Torque.
    float throttle = 0;
    float brake = 0;
    // Off while the car stands in the pits.
    bool driving = true;
    // Divides the air's resistance.
    float boost = 1;
    // Between the beginning and the end of the pits.
    bool pitstop = false;
    // Inside its team's box.
    bool garage = false;
    bool retired = false;
    // Broke down or ran dry; it retires once it stands.
    bool broken = false;

    // One metre in the direction in which it looks.
    Vector2 Ahead() const {
        const auto [sine, cosine] = SinCos(angle);
        return {cosine, sine};
    }

    // Ready for a new run, where it stands.
    void Init();
    void ResetSpeed();
};

} // namespace torvane
