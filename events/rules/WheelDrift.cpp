/*
 * Turns the change of the car's yaw into a roll angle and a smoothed steering angle, which carries
 * its own speed from call to call.
 */
#include "events/rules/WheelDrift.h"

#include <algorithm>
#include <cmath>

namespace torvane {

void WheelDrift::Follow(float yaw, float seconds) {
    // The shorter way round: from 350 to 10 is 20, not -340.
    const float turned = std::remainder(yaw - std::exchange(m_lastYaw, yaw), 360.0f);
    m_roll = std::remainder(m_roll + (m_settings.invertWheelRotation ? -turned : turned), 360.0f);
    if (seconds <= 0) return;
    const float limit = m_settings.maxSteerDeg;
    float wanted = std::clamp(-turned / seconds * m_settings.steerGain, -limit, limit);
    if (m_settings.invertSteerAxis) wanted = -wanted;
    // As fast as it can without swinging beyond.
    const float pull = 2 * std::max(m_settings.steerSmooth, 1.0f);
    // Solves the damped spring exactly for the whole step, so long frames don't make it overshoot.
    const float missing = m_steer - wanted;
    const float push = (m_steerSpeed + pull * missing) * seconds;
    const float left = std::exp(-pull * seconds);
    m_steerSpeed = (m_steerSpeed - pull * push) * left;
    m_steer = wanted + (missing + push) * left;
}

} // namespace torvane
