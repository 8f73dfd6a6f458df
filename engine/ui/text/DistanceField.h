#pragma once
#include "engine/base/Vector2.h"

#include <cstdint>
#include <span>
#include <vector>

namespace torvane {

// A stretch of a shape's outline, in pixels with y upwards.
struct OutlineLine {
    Vector2 from;
    Vector2 to;
};

// For each pixel how far its middle lies from a shape's outline: 128 on it, more inside, 0 and 255 at `spread` pixels
// from it. It is worked out from the outline itself, so that straight edges stay straight at any size.
class DistanceField {
public:
    DistanceField(std::span<const OutlineLine> outline, int spread);

    std::vector<uint8_t> pixels;
    int width = 0;
    int height = 0;
    // Where its upper left corner lies.
    int left = 0;
    int top = 0;

private:
    void Measure(const OutlineLine& line, int spread, std::vector<float>& squares) const;
    void CountTurns(const OutlineLine& line, std::vector<int>& turns) const;
};

} // namespace torvane
