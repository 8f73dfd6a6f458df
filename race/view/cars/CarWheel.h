#pragma once
#include "engine/scene/Component.h"

namespace torvane {

// Turns its object as the wheel of a car.
class CarWheel : public Component {
public:
    enum class WheelType { front, back };

    // One step at that speed, in metres a second.
    void UpdateWheel(float currentSpeed);
    // Front wheels follow the steering, in degrees.
    void Orientation(float targetAngle);

    WheelType wheelType = WheelType::back;
    MEMBERS(wheelType)

private:
    void Turn();

    // Degrees.
    float m_spin = 0;
    float m_steering = 0;
};

} // namespace torvane
