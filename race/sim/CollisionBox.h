#pragma once
#include "engine/base/Vector2.h"

#include <cmath>

namespace torvane {

// A rectangle on the cars' plane.
struct CollisionBox {
    Vector2 center;
    // One metre along its length.
    Vector2 ahead;
    // Across and along.
    Vector2 halfSize;

    // Touching counts. Two rectangles are apart exactly when they are apart along one of their four sides.
    bool Collides(const CollisionBox& other) const {
        const Vector2 way = other.center - center;
        const float cosine = std::abs(Dot(ahead, other.ahead));
        const float sine = std::abs(Cross(ahead, other.ahead));
        // Half of what a box covers along the other one's sides.
        const auto reach = [&](Vector2 half) {
            return Vector2{sine * half.y + cosine * half.x, cosine * half.y + sine * half.x};
        };
        const Vector2 own = reach(halfSize);
        const Vector2 others = reach(other.halfSize);
        return std::abs(Dot(way, ahead)) <= halfSize.y + others.y &&
               std::abs(Cross(way, ahead)) <= halfSize.x + others.x &&
               std::abs(Dot(way, other.ahead)) <= other.halfSize.y + own.y &&
               std::abs(Cross(way, other.ahead)) <= other.halfSize.x + own.x;
    }
};

} // namespace torvane
