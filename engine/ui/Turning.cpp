/*
 * Turns an object by unscaled frame time: -300 a second over 0.02 seconds is -6 degrees.
 */
#include "engine/ui/Turning.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(Turning)

void Turning::OnFrame() {
    const float degrees = perSecond * World::Current().clock.UnscaledFrameTime();
    Object().SetLocalRotation(Object().LocalPose().rotation * Quaternion::FromEuler({0, 0, degrees}));
}

} // namespace torvane
