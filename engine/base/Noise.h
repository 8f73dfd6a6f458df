#pragma once
#include "engine/base/Vector2.h"

#include <cstdint>

namespace torvane {

// Patterns without a plan that are the same each time: for hills, clouds and grain.

// From 0 to 1, another one for each place of a grid.
inline float NoiseAt(int x, int y) {
    uint32_t hash = static_cast<uint32_t>(x) * 374761393u + static_cast<uint32_t>(y) * 668265263u;
    hash = (hash ^ (hash >> 13)) * 1274126177u;
    return static_cast<float>((hash ^ (hash >> 16)) & 0xFFFF) / 65535.0f;
}

// Smooth between the grid's places.
inline float Noise(Vector2 at) {
    const auto smooth = [](float t) { return t * t * (3 - 2 * t); };
    const Vector2 corner{std::floor(at.x), std::floor(at.y)};
    const float right = smooth(at.x - corner.x);
    const float up = smooth(at.y - corner.y);
    const int x = static_cast<int>(corner.x);
    const int y = static_cast<int>(corner.y);
    return std::lerp(std::lerp(NoiseAt(x, y), NoiseAt(x + 1, y), right),
                     std::lerp(NoiseAt(x, y + 1), NoiseAt(x + 1, y + 1), right), up);
}

} // namespace torvane
