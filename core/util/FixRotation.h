#pragma once
#include "engine/scene/SceneObject.h"

namespace torvane {

// Keeps its object's orientation in the world while the parent turns.
class FixRotation : public Component {
public:
    void OnCreated() override { rotation = Object().LocalPose().rotation; }
    void OnLateFrame() override { Object().SetWorldRotation(rotation); }

private:
    Quaternion rotation;
};

} // namespace torvane
