#pragma once
#include "engine/base/Vector2.h"
#include "engine/scene/Component.h"

#include <algorithm>

namespace torvane {

// What an object wants from the group that arranges it, where its content doesn't say so. 0 leaves it to the content.
class LayoutSize : public Component {
public:
    float width = 0;
    float height = 0;
    float minWidth = 0;
    float minHeight = 0;
    // Its share of the room that the others leave, on top of what its content takes.
    float grow = 0;
    // The same, whatever its content is: members with equal shares are equally large.
    float share = 0;
    // The group passes it over; its own anchors hold on to the whole group, or to what lies within the padding.
    bool isLeftOut = false;
    bool keepsPadding = false;
    // In a grid: whatever room the row before has left.
    bool beginsRow = false;
    MEMBERS(width, height, minWidth, minHeight, grow, share, isLeftOut, keepsPadding, beginsRow)

    Vector2 Apply(Vector2 preferred) const {
        return {std::max(width > 0 ? width : preferred.x, minWidth),
                std::max(height > 0 ? height : preferred.y, minHeight)};
    }
};

// Makes a rectangle as large as its content.
class Fitter : public Component {
public:
    bool fitsWidth = false;
    bool fitsHeight = true;
    MEMBERS(fitsWidth, fitsHeight)

    Vector2 Apply(Vector2 size, Vector2 preferred) const {
        return {fitsWidth ? preferred.x : size.x, fitsHeight ? preferred.y : size.y};
    }
};

} // namespace torvane
