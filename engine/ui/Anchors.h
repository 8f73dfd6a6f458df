#pragma once
#include "engine/base/Vector2.h"

#include <string_view>

namespace torvane {

struct LayoutValue;

// The part of its parent that a rectangle holds on to, from 0 to 1. Where both corners are the same the rectangle keeps
// its size, where they differ it grows with the parent.
struct Anchors {
    Vector2 min{0.5f, 0.5f};
    Vector2 max{0.5f, 0.5f};

    // In layouts: a place ("center", "top", "topLeft" …), a side that it fills ("fillTop", "fillLeft" …), a middle band
    // ("fillWidth", "fillHeight"), "fill", or four numbers. Throws a LayoutError for anything else. A rectangle that
    // grows with its parent from now on loses the size that it had for a place of its own.
    void ReadLayout(const LayoutValue& value);
    constexpr Vector2 Middle() const { return (min + max) / 2; }
    bool operator==(const Anchors&) const = default;
};

// Distances from the left, the bottom, the right and the top edge; in layouts one number, or all four.
struct Edges {
    float left = 0;
    float bottom = 0;
    float right = 0;
    float top = 0;

    void ReadLayout(std::string_view text);
    constexpr Vector2 Total() const { return {left + right, bottom + top}; }
    bool operator==(const Edges&) const = default;
};

} // namespace torvane
