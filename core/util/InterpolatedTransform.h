#pragma once
#include "engine/scene/SceneObject.h"

namespace torvane {

// Smooths an object that is moved in fixed steps: between two steps it shows a place on the way from one to the other.
// In its layout it stands before the component that moves the object.
class InterpolatedTransform : public Component {
public:
    void OnEnabled() override;
    void OnFixedStep() override;
    void OnFrame() override;

    // After a jump, which isn't to be smoothed.
    void ForgetPreviousTransforms();

private:
    Pose m_lastTransform;
    Pose m_newTransform;
};

} // namespace torvane
