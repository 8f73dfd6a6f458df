/*
 * Measures a closed spline into a table of lengths, which then turns a share of the length into a
 * curve parameter by search and interpolation.
 */
#include "race/sim/CatmullCurve.h"

#include "engine/base/CatmullRom.h"

#include <algorithm>

namespace torvane {

CatmullCurve::CatmullCurve(std::vector<Vector2> points)
    : m_points(std::move(points)), m_distanceBetweenEntries(1 / static_cast<float>(m_points.size() - 1)) {
    m_lengths = {0};
    Vector2 previous = At(0);
    while (m_lengths.size() < m_points.size() - 1) {
        const Vector2 next = At(m_distanceBetweenEntries * static_cast<float>(m_lengths.size()));
        m_lengths.push_back(m_lengths.back() + Distance(previous, next));
        previous = next;
    }
}

Vector2 CatmullCurve::At(float parameter) const {
    const size_t count = m_points.size();
    const float place = static_cast<float>(count) * parameter;
    const auto segment = static_cast<size_t>(place);
    const auto point = [&](size_t index) { return m_points[index % count]; };
    // The piece runs between the second and the third of these points. With 4 points and parameter
    // 0.375, place is 1.5, which is halfway from point 0 to point 1.
    return CatmullRom(point(segment + count - 2), point(segment + count - 1), point(segment), point(segment + 1),
                      place - static_cast<float>(segment));
}

float CatmullCurve::GetParameterValue(float share) const {
    const float length = share * TotalLength();
    const auto after = std::ranges::lower_bound(m_lengths, length);
    const size_t floor = after == m_lengths.begin() ? 0 : static_cast<size_t>(after - m_lengths.begin()) - 1;
    // Behind the last entry the table leads back to the first.
    const size_t ceiling = (floor + 1) % m_lengths.size();
    // With 4 points and lengths 0, 10 and 30, share 0.5 asks for 15: a quarter of the way from
    // entry 1 to entry 2, so the parameter is 1.25 / 3.
    const float t = (length - m_lengths[floor]) / (m_lengths[ceiling] - m_lengths[floor]);
    return m_distanceBetweenEntries *
           (static_cast<float>(floor) + (static_cast<float>(ceiling) - static_cast<float>(floor)) * t);
}

} // namespace torvane
