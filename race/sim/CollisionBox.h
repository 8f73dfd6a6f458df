#pragma once
#include "engine/base/Vector2.h"

namespace torvane {

// A rectangle on the cars' plane.
struct CollisionBox {
    Vector2 center;
    // One metre along its length.
    Vector2 ahead;
    // Across and along.
    Vector2 halfSize;

    // Touching counts.
    bool Collides(const CollisionBox& other) const;
};

} // namespace torvane
