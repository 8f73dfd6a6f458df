/*
 * Moves a camera to the next child's place at each call, from the last back to the first: with
 * three places, 1, 2, 0.
 */
#include "race/view/cameras/SwitchCamera.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(SwitchCamera)

void SwitchCamera::Switch() {
    const auto& places = cameraPositions->Children();
    if (places.empty()) return;
    m_indexCam = (m_indexCam + 1) % places.size();
    const Pose& place = places[m_indexCam]->LocalPose();
    camera->Object().SetWorldPosition(place.position);
    camera->Object().SetWorldRotation(place.rotation);
}

} // namespace torvane
