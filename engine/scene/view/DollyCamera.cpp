/*
 * Stands on the track at its path position, or at the place nearest to the followed object;
 * without a track it falls back to the plain virtual camera's position.
 */
#include "engine/scene/view/DollyCamera.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(DollyCamera)

Vector3 DollyCamera::WantedPosition() const {
    if (!track) return VirtualCamera::WantedPosition();
    const bool isNearTarget = followsAlongTrack && follow;
    return track->At(isNearTarget ? track->Nearest(follow->WorldPose().position) : pathPosition);
}

} // namespace torvane
