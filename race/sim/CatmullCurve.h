#pragma once
#include "engine/base/Vector2.h"

#include <vector>

namespace torvane {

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
