/*
 * Leaves marks under both sides of a car and remembers the last of each side, so that the next
 * call can continue them. In a world without SkidMarks it does nothing.
 */
#include "race/view/cars/WheelSkid.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(WheelSkid)

void WheelSkid::OnCreated() { m_marks = World::Current().Find<SkidMarks>(); }

void WheelSkid::AddSkidMark(float intensity) {
    if (!m_marks) return;
    // Metres from the middle of the car to its tyres.
    constexpr float kHalfTrack = 1.4f;
    const Pose& pose = Object().WorldPose();
    float side = kHalfTrack;
    for (int& last : m_lastSkid) {
        // The mark that comes back is handed in again at the next call; the right side goes first,
        // as in the array.
        last = m_marks->AddMark(pose.position + pose.rotation * Vector3{side, 0, 0}, pose.rotation * Vector3{0, 1, 0},
                                intensity / 3, last);
        side = -side;
    }
}

} // namespace torvane
