/*
 * Projects a place in the scene through the first active camera and moves its rectangle there,
 * measured from the parent's centre.
 */
#include "ui/common/widgets/BillboardFX.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/Camera.h"

namespace torvane {

COMPONENT(BillboardFX, "Rectangle")

bool BillboardFX::HangOver(Vector3 place) {
    const auto& cameras = ActiveList<Camera>::Current();
    if (cameras.empty()) return false;
    const Vector3 onScreen = cameras.front()->WorldToScreen(place);
    const Rectangle& around = *Object().Parent()->Get<Rectangle>();
    Object().Get<Rectangle>()->position = around.ToLocal({onScreen.x, onScreen.y}) - around.LocalRect().Center();
    // The position has been written even when this is false, so the caller has to hide the object.
    return onScreen.z > 0;
}

} // namespace torvane
