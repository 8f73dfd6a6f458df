/*
 * Update works out the shot in a fixed order: MoveOn, position, then the rotation that looks from
 * that new position, then the field of view, which isn't eased.
 */
#include "engine/scene/view/VirtualCamera.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/Camera.h"

namespace torvane {

COMPONENT(VirtualCamera)

Shot Blend(const Shot& from, const Shot& to, float share) {
    return {Lerp(from.position, to.position, share), Slerp(from.rotation, to.rotation, share),
            std::lerp(from.fieldOfView, to.fieldOfView, share)};
}

float DampedShare(float damping, float seconds) { return damping > 0 ? 1 - std::pow(0.01f, seconds / damping) : 1; }

Vector3 VirtualCamera::WantedPosition() const {
    return follow ? follow->WorldPose().ToOuter(followOffset) : Object().WorldPose().position;
}

void VirtualCamera::Update(float seconds, bool wasLive) {
    // The exchange stands first so that m_followed is updated even when wasLive is false.
    const bool isOnItsWay = std::exchange(m_followed, follow) == follow && wasLive;
    MoveOn(seconds, isOnItsWay);
    const Vector3 position = WantedPosition();
    m_shot.position = isOnItsWay ? Lerp(m_shot.position, position, DampedShare(PositionDamping(), seconds)) : position;
    const Quaternion rotation =
        lookAt ? Quaternion::LookAlong(WantedAim() - m_shot.position) : Object().WorldPose().rotation;
    m_shot.rotation = isOnItsWay ? Slerp(m_shot.rotation, rotation, DampedShare(aimDamping, seconds)) : rotation;
    m_shot.fieldOfView = Camera::Widen(fieldOfView, widening);
}

} // namespace torvane
