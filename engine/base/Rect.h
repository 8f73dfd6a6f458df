#pragma once
#include "engine/base/Vector2.h"

namespace torvane {

// x and y name the lower left corner: y grows upwards, as in the world.
struct Rect {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    static constexpr Rect FromCorners(Vector2 low, Vector2 high) {
        return {low.x, low.y, high.x - low.x, high.y - low.y};
    }

    constexpr Vector2 Low() const { return {x, y}; }
    constexpr Vector2 High() const { return {x + width, y + height}; }
    constexpr Vector2 Center() const { return {x + width / 2, y + height / 2}; }
    constexpr Vector2 Size() const { return {width, height}; }
    constexpr bool Contains(Vector2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
    constexpr bool operator==(const Rect&) const = default;
};

// What both cover; a width or height of 0 where they don't meet.
constexpr Rect Intersection(Rect a, Rect b) {
    const Vector2 low = Max(a.Low(), b.Low());
    return Rect::FromCorners(low, Max(Min(a.High(), b.High()), low));
}

} // namespace torvane
