#pragma once
#include "engine/scene/SceneObject.h"

namespace torvane {

// Keeps its object's orientation in the world while the parent turns.
class FixRotation : public Component {
public:
    void OnCreated() override { m_rotation = Object().LocalPose().rotation; }
    void OnLateFrame() override { Object().SetWorldRotation(m_rotation); }

private:
    Quaternion m_rotation;
};

} // namespace torvane
