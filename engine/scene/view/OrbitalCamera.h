#pragma once
#include "engine/scene/view/VirtualCamera.h"

namespace torvane {

// Circles around the object that it follows, on a surface through three rings above each other.
class OrbitalCamera : public VirtualCamera {
public:
    struct Ring {
        float height = 0;
        float radius = 0;
        // Seconds until it has caught up with the object's moves.
        float damping = 0;
        MEMBERS(height, radius, damping)
    };

    // Degrees around the vertical axis; at 0 it stands behind, looking along +z.
    float horizontal = 0;
    // From 0 for the lowest ring to 1 for the highest.
    float vertical = 0.5f;
    Ring lowRing{0.7f, 5.5f, 0};
    Ring middleRing{2.2f, 7, 0};
    Ring highRing{6, 9, 0};
    // Whether it goes round with the object.
    bool turnsWithTarget = false;
    // Seconds until it has made up for nearly all of a turn, so that twitches don't move the picture.
    float headingDamping = 0;
    DERIVED_MEMBERS(VirtualCamera, horizontal, vertical, lowRing, middleRing, highRing, turnsWithTarget, headingDamping)

protected:
    Vector3 WantedPosition() const override;
    Vector3 WantedAim() const override;
    void MoveOn(float seconds, bool wasLive) override;
    float PositionDamping() const override { return Between(lowRing.damping, middleRing.damping, highRing.damping); }

private:
    // On the smooth curve through the values of the three rings.
    float Between(float low, float middle, float high) const;

    // Degrees that the target's side of the world has turned, as far as the camera has followed.
    float m_heading = 0;
};

} // namespace torvane
