#pragma once
#include "engine/ui/Rectangle.h"

namespace torvane {

// Hangs over something in the scene, and so always faces the player. Its anchors lie in the middle of its parent.
class BillboardFX : public Component {
public:
    // False for a place behind the camera: nothing can be seen above it.
    bool HangOver(Vector3 place);
};

} // namespace torvane
