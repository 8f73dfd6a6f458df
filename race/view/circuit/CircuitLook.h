#pragma once
#include "engine/base/Color.h"
#include "engine/base/Members.h"
#include "engine/base/Quaternion.h"
#include "engine/base/Vector2.h"

namespace torvane {

// What makes one circuit another place than the next.
struct CircuitLook {
    enum class Trees { Leaves, Firs, Palms, None };

    Color ground{0.2f, 0.3f, 0.11f, 1};
    // Patches on the ground, and what lies outside of corners.
    Color patches{0.27f, 0.33f, 0.13f, 1};
    Color runOff{0.46f, 0.4f, 0.3f, 1};
    Color asphalt{0.13f, 0.13f, 0.14f, 1};
    Color kerb{0.36f, 0.055f, 0.045f, 1};
    Color leaves{0.13f, 0.26f, 0.08f, 1};
    Trees trees = Trees::Leaves;
    // From 0 for an open plain to 1 for a forest.
    float density = 0.5f;
    // Metres that the land rises away from the road.
    float hills = 25;
    // Metres of the steps in which they rise; 0 for smooth slopes.
    float terraces = 0;
    // The height above which they are white; 0 for never.
    float snowLine = 0;
    // The side on which the sea lies, in degrees from north to the right; below 0 for none.
    float sea = -1;
    // Where a volcano stands, given in the same way.
    float volcano = -1;
    // From 0 for open land to 1 for a city all around.
    float skyline = 0;
    // Windows, lamps and the crowd's lights glow.
    bool isNight = false;
    // On the ground, for the sides above.
    static Vector2 Towards(float side) { return {std::sin(side * kDegrees), std::cos(side * kDegrees)}; }
    MEMBERS(ground, patches, runOff, asphalt, kerb, leaves, trees, density, hills, terraces, snowLine, sea, volcano,
            skyline, isNight)
};

} // namespace torvane
