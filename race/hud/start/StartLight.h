#pragma once
#include "engine/scene/SceneObject.h"

namespace torvane {

// One of the red lamps above the grid.
class StartLight : public Component {
public:
    void SetOn(bool value);

    Ref<SceneObject> lamp;
    Ref<SceneObject> glow;
    MEMBERS(lamp, glow)
};

} // namespace torvane
