#include "engine/scene/view/OrbitalCamera.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(OrbitalCamera)

float OrbitalCamera::Between(float low, float middle, float high) const {
    const float t = std::clamp(vertical, 0.0f, 1.0f);
    return low * (1 - t) * (1 - 2 * t) + middle * 4 * t * (1 - t) + high * t * (2 * t - 1);
}

Vector3 OrbitalCamera::WantedPosition() const {
    if (!follow) return VirtualCamera::WantedPosition();
    const Pose& target = follow->WorldPose();
    const Vector3 ahead = target.rotation * Vector3{0, 0, 1};
    const float heading = turnsWithTarget ? std::atan2(ahead.x, ahead.z) / kDegrees : 0;
    const Vector3 back = Quaternion::FromEuler({0, heading + horizontal, 0}) * Vector3{0, 0, -1};
    return target.position + back * Between(lowRing.radius, middleRing.radius, highRing.radius) +
           Vector3{0, Between(lowRing.height, middleRing.height, highRing.height), 0};
}

} // namespace torvane
