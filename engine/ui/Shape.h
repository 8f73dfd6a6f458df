#pragma once
#include "engine/base/Rect.h"

#include <vector>

namespace torvane {

enum class Shape { Box, Round, Cut, Slant };

// The outline that a rectangle's surface, clip and touches follow.
struct Outline {
    Shape shape = Shape::Box;
    // The radius of round corners, the length of cut ones (upper left and lower right), or how far a slant leans.
    float corner = 24;

    bool Contains(const Rect& area, Vector2 point) const;
    // Its corners anticlockwise from the lower left one, without dents. Round ones look round at that many pixels to a
    // unit.
    void Trace(const Rect& area, float pixels, std::vector<Vector2>& points) const;
    bool operator==(const Outline&) const = default;
};

// Into how many lines an arc is split so that nobody sees them.
int ArcSteps(float radiusInPixels, float angle);

} // namespace torvane
