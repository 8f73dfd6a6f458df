#pragma once
#include "engine/scene/view/ActiveList.h"

namespace torvane {

// Where a camera stands and what its lens does.
struct Shot {
    Vector3 position;
    Quaternion rotation;
    float fieldOfView = 60;
};
// The shot that lies that far on the way from one to the other.
Shot Blend(const Shot& from, const Shot& to, float share);

// A place that real cameras can take: a CameraBrain shows the enabled one of highest priority on the layers that its
// camera shows, and among equals the one enabled last. It stands at its object, or follows another one.
class VirtualCamera : public Listed<VirtualCamera> {
public:
    int priority = 10;
    float fieldOfView = 40;
    // How many times as much it sees as that, from edge to edge.
    float widening = 1;
    // It keeps this one in the middle of the picture.
    Ref<SceneObject> lookAt;
    // Of the point to look at, as the target sees it.
    Vector3 lookAtOffset;
    // It keeps its distance from this one.
    Ref<SceneObject> follow;
    // Where it stands, as the followed object sees it.
    Vector3 followOffset{0, 3, -8};
    // Seconds until it has made up for nearly all of a move or turn of its targets.
    float damping = 0;
    float aimDamping = 0;
    // Seconds of the way to this one; negative for the brain's own.
    float blendTime = -1;
    MEMBERS(priority, fieldOfView, lookAt, lookAtOffset, follow, followOffset, damping, aimDamping, blendTime)

    const Shot& CurrentShot() const { return m_shot; }
    // Moves on by that time. One that wasn't live, or has followed another object until now, goes straight to where it
    // belongs.
    void Update(float seconds, bool wasLive);

protected:
    // Where it would stand without any delay.
    virtual Vector3 WantedPosition() const;
    virtual float PositionDamping() const { return damping; }
    // The point to look at, while there is a target.
    virtual Vector3 WantedAim() const { return lookAt->WorldPose().ToOuter(lookAtOffset); }
    // Before it asks for these.
    virtual void MoveOn(float /*seconds*/, bool /*wasLive*/) {}

private:
    Shot m_shot;
    Ref<SceneObject> m_followed;
};

// A share of the way that makes up for 99 % within the damping time, however long the frames are.
float DampedShare(float damping, float seconds);

} // namespace torvane
