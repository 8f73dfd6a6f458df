/*
 * Places a camera on a surface around its target. MoveOn brings the heading up to date, and the
 * wanted position and aim are worked out from it, so both turn at the same damped pace.
 */
#include "engine/scene/view/OrbitalCamera.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(OrbitalCamera)

float OrbitalCamera::Between(float low, float middle, float high) const {
    const float t = std::clamp(vertical, 0.0f, 1.0f);
    // A parabola that meets low at 0, middle at 0.5 and high at 1. At 0.25 the weights are 0.375,
    // 0.75 and -0.125, so radii of 5.5, 7 and 9 give about 6.19.
    return low * (1 - t) * (1 - 2 * t) + middle * 4 * t * (1 - t) + high * t * (2 * t - 1);
}

void OrbitalCamera::MoveOn(float seconds, bool wasLive) {
    if (!follow || !turnsWithTarget) return;
    const Vector3 ahead = follow->WorldPose().rotation * Vector3{0, 0, 1};
    // The remainder takes the shorter way round: from 170 to -170 degrees it is 20, not -340.
    const float turn = std::remainder(std::atan2(ahead.x, ahead.z) / kDegrees - m_heading, 360.0f);
    m_heading += turn * (wasLive ? DampedShare(headingDamping, seconds) : 1);
}

Vector3 OrbitalCamera::WantedPosition() const {
    if (!follow) return VirtualCamera::WantedPosition();
    const Vector3 back = Quaternion::FromEuler({0, m_heading + horizontal, 0}) * Vector3{0, 0, -1};
    return follow->WorldPose().position + back * Between(lowRing.radius, middleRing.radius, highRing.radius) +
           Vector3{0, Between(lowRing.height, middleRing.height, highRing.height), 0};
}

// A point beside the target doesn't twitch with it either.
Vector3 OrbitalCamera::WantedAim() const {
    if (!turnsWithTarget || lookAt.Get() != follow.Get()) return VirtualCamera::WantedAim();
    Pose target = lookAt->WorldPose();
    target.rotation = Quaternion::FromEuler({0, m_heading, 0});
    return target.ToOuter(lookAtOffset);
}

} // namespace torvane
