#pragma once
#include "engine/base/Vector2.h"

#include <vector>

namespace torvane {

// The curve from b to c, at t from 0 to 1; a and d lie before and after them.
constexpr Vector2 CatmullRom(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float t) {
    return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) * 0.5f;
}

// A closed curve through points that lie close together, with a table that finds the place at a share of its length.
class CatmullCurve {
public:
    explicit CatmullCurve(std::vector<Vector2> points);

    float TotalLength() const { return m_lengths.back(); }
    // From 0 to 1. The last point comes first: 0 is its place, and so is 1.
    Vector2 At(float parameter) const;
    Vector2 AtShareOfLength(float share) const { return At(GetParameterValue(share)); }

private:
    float GetParameterValue(float share) const;

    std::vector<Vector2> m_points;
    // Entry k is the length up to parameter k * m_distanceBetweenEntries. The way from the last entry back to the first
    // isn't measured.
    std::vector<float> m_lengths;
    float m_distanceBetweenEntries;
};

} // namespace torvane
