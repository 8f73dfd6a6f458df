#pragma once

namespace torvane {

// How the front wheels follow when the car turns.
struct WheelDriftSettings {
    float maxSteerDeg = 28;
    float steerGain = 0.2f;
    // The greater, the sooner they follow.
    float steerSmooth = 12;
    bool invertWheelRotation = false;
    bool invertSteerAxis = false;
};

// How the wheels of a car that turns on the spot roll and steer. Angles are in degrees.
class WheelDrift {
public:
    explicit WheelDrift(const WheelDriftSettings& settings = {}, float yaw = 0)
        : m_settings(settings), m_lastYaw(yaw) {}

    // The car has turned to that yaw within that time.
    void Follow(float yaw, float seconds);
    float Roll() const { return m_roll; }
    float Steer() const { return m_steer; }

private:
    WheelDriftSettings m_settings;
    float m_lastYaw = 0;
    float m_roll = 0;
    float m_steer = 0;
    float m_steerSpeed = 0;
};

} // namespace torvane
