#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/World.h"

namespace torvane {

// As long as it is there, the game stays upright in a window that is wider: what it belongs to has no other place for
// its parts.
class UprightScreen : public Component {
public:
    void OnEnabled() override { World::Current().screen.HoldUpright(); }
    void OnDisabled() override { World::Current().screen.LetGo(); }
};

} // namespace torvane
