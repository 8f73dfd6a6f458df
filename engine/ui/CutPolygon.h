#pragma once
#include "engine/base/Vector2.h"

#include <vector>

namespace torvane {

// What remains of a shape on the side of a line where `distance` is positive.
template <class Distance>
void CutPolygon(const std::vector<Vector2>& points, Distance&& distance, std::vector<Vector2>& result) {
    result.clear();
    for (size_t i = 0; i < points.size(); ++i) {
        const Vector2 from = points[i];
        const Vector2 to = points[(i + 1) % points.size()];
        const float a = distance(from);
        const float b = distance(to);
        if (a >= 0) result.push_back(from);
        if (a * b < 0) result.push_back(Lerp(from, to, a / (a - b)));
    }
}

} // namespace torvane
