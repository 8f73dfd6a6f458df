/*
 * Describes a straight line from a point and finds places along it.
 */
#pragma once
#include "engine/base/Vector3.h"

namespace torvane {

struct Ray {
    Vector3 origin;
    // Of length 1.
    Vector3 direction{0, 0, 1};

    constexpr Vector3 At(float distance) const { return origin + direction * distance; }
};

} // namespace torvane
