/*
 * Keeps a car's number above it on the screen, by projecting a point over the car through the
 * racing camera in each late frame.
 */
#include "devtools/bench/show/CarMark.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "race/view/cameras/RacingCamera.h"
#include "race/view/cars/CarDisplay.h"

namespace torvane {

COMPONENT(CarMark, "Rectangle")

void CarMark::OnLateFrame() {
    constexpr Vector3 kAbove{0, 2.6f, 0};
    // Without a display or the car's object the mark stays as it was.
    const SceneObject* object = FindSystem<CarDisplay>() ? System<CarDisplay>().CarObject(car) : nullptr;
    if (!object) return;
    const Vector3 place = System<RacingCamera>().GetUIPosition(object->WorldPose().position + kAbove);
    // Behind the camera nothing has a place.
    Object().Get<CanvasGroup>()->alpha = place.z > 0 ? 1 : 0;
    Rectangle& rectangle = *Object().Get<Rectangle>();
    // Equal anchors pin the mark to one point.
    rectangle.anchors.min = rectangle.anchors.max = {place.x, place.y};
    number->SetText(std::to_string(car));
}

} // namespace torvane
