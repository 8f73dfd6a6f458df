/*
 * Draws an object between the last two poses that it had after a fixed step. Each step first puts
 * the newest true pose back, the object is then moved, and the routine notes the result; the
 * frames after it show a mixture of the two noted poses. The picture therefore runs up to one step
 * behind.
 */
#include "core/util/InterpolatedTransform.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(InterpolatedTransform)

void InterpolatedTransform::OnEnabled() {
    // Otherwise an object that is enabled again would glide over from where it was noted last.
    ForgetPreviousTransforms();
    StartRoutine([this]() -> Routine {
        while (true) {
            // After everything else has moved in this step.
            co_await FixedStep();
            // The newest pose becomes the last one, and the object's present pose the newest.
            m_lastTransform = std::exchange(m_newTransform, Object().LocalPose());
        }
    });
}

void InterpolatedTransform::ForgetPreviousTransforms() { m_lastTransform = m_newTransform = Object().LocalPose(); }

void InterpolatedTransform::OnFixedStep() {
    // The frames have left the object at a mixed place, from which the next movement mustn't
    // start. The scale isn't smoothed and stays as it is.
    Object().SetLocalPose({m_newTransform.position, m_newTransform.rotation, Object().LocalPose().scale});
}

void InterpolatedTransform::OnFrame() {
    const float share = World::Current().clock.ShareOfNextStep();
    Object().SetLocalPose({Lerp(m_lastTransform.position, m_newTransform.position, share),
                           Slerp(m_lastTransform.rotation, m_newTransform.rotation, share),
                           Object().LocalPose().scale});
}

} // namespace torvane
