/*
 * Moves the cursor over the camera's target in each late frame, and hides it while it is switched
 * off or there is no target in front of the camera.
 */
#include "race/hud/labels/CarCursor.h"

#include "engine/scene/ComponentClass.h"
#include "race/view/cameras/RacingCamera.h"

namespace torvane {

COMPONENT(CarCursor, "Rectangle")

void CarCursor::OnLateFrame() {
    const RacingCamera* camera = FindSystem<RacingCamera>();
    const SceneObject* car = camera ? camera->Target() : nullptr;
    // The depth of -1 lets the one test below hide it in all these cases.
    const Vector3 point = m_isEnabled && car ? camera->GetUIPosition(car->WorldPose().position) : Vector3{0, 0, -1};
    cursor->Object().SetActive(point.z > 0);
    const Vector2 size = Object().Get<Rectangle>()->ActualSize();
    cursor->position = Vector2{point.x - 0.5f, point.y - 0.5f} * size + Vector2{0, yOffset};
}

} // namespace torvane
