#pragma once
#include "engine/scene/view/Camera.h"

namespace torvane {

// For staff: steps a camera through the places of an object's children.
class SwitchCamera : public Component {
public:
    void Switch();
    OPERATIONS(Switch)

    Ref<Camera> camera;
    Ref<SceneObject> cameraPositions;
    MEMBERS(camera, cameraPositions)

private:
    size_t m_indexCam = 0;
};

} // namespace torvane
