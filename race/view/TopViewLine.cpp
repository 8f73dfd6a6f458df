/*
 * Builds a flat strip along part of a closed sampling line, with two corners for each point and
 * two triangles for each step.
 */
#include "race/view/TopViewLine.h"

namespace torvane {

Mesh MakeTopViewLine(const SamplingLine& line, int firstPoint, int steps, float halfWidth, float height) {
    const auto& points = line.m_samplingPoints;
    Mesh mesh;
    for (int i = 0; i <= steps; ++i) {
        // Wraps past the line's end. The line must have points, and firstPoint must not be
        // negative, as the cast would make it huge.
        const SamplingPoint& point = points[static_cast<size_t>(firstPoint + i) % points.size()];
        for (const float side : {halfWidth, -halfWidth}) {
            const Vector2 place = point.position + LeftOf(point.direction) * side;
            mesh.positions.push_back({place.x, height, place.y});
            mesh.normals.push_back({0, 1, 0});
        }
        const auto left = static_cast<uint32_t>(2 * i);
        if (i < steps)
            mesh.indices.insert(mesh.indices.end(), {left, left + 2, left + 1, left + 1, left + 2, left + 3});
    }
    return mesh;
}

} // namespace torvane
