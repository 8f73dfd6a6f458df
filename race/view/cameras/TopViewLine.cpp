/*
 * Builds flat ribbons from a track line's sampling points, with a pair of corners at each point
 * and two triangles for each step between them. The pit lane is such a ribbon from its entrance to
 * its exit.
 */
#include "race/view/cameras/TopViewLine.h"

namespace torvane {

Mesh MakeTopViewLine(const SamplingLine& line, int firstPoint, int steps, float halfWidth, float height) {
    const auto& points = line.m_samplingPoints;
    Mesh mesh;
    for (int i = 0; i <= steps; ++i) {
        const SamplingPoint& point = points[static_cast<size_t>(firstPoint + i) % points.size()];
        for (const float side : {halfWidth, -halfWidth}) {
            const Vector2 place = point.position + LeftOf(point.direction) * side;
            mesh.positions.push_back({place.x, height, place.y});
            mesh.normals.push_back({0, 1, 0});
        }
        // Point i owns corners 2i on the left and 2i + 1 on the right; the last point starts no
        // further quad.
        const auto left = static_cast<uint32_t>(2 * i);
        if (i < steps)
            mesh.indices.insert(mesh.indices.end(), {left, left + 2, left + 1, left + 1, left + 2, left + 3});
    }
    return mesh;
}

Mesh MakeTopViewPitLane(const RacingTrackService& track, float halfWidth, float height) {
    const int begin = track.PitEntrancePointIndex();
    const auto count = static_cast<int>(track.Line(2).m_samplingPoints.size());
    // Adding count keeps the steps positive across the line's end: from point 90 to 10 of 100 they
    // are 20.
    return MakeTopViewLine(track.Line(2), begin, (track.PitExitPointIndex() - begin + count) % count, halfWidth,
                           height);
}

} // namespace torvane
