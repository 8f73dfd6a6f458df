#include "race/view/circuit/CircuitShape.h"

#include "engine/base/Quaternion.h"

#include <algorithm>

namespace torvane {
namespace {

// Points over which a bend is measured, and those that are looked at when the distance to the road is asked for.
constexpr int kBendPoints = 8;
// Skipping points can make a distance slightly too large, but never too small.
constexpr int kCoarse = 4;

} // namespace

// Point reads m_track, so that member has to be declared before m_low, and m_low before m_high.
CircuitShape::CircuitShape(const RacingTrackService& track)
    : m_track(track), m_bends(kPoints), m_pitOffsets(kPoints), m_low(Point(0).position), m_high(m_low) {
    for (int i = 0; i < kPoints; ++i) {
        const Vector2 here = Point(i).direction;
        const Vector2 there = Point(i + kBendPoints).direction;
        // The signed angle between the two directions: a quarter turn to the left has cross 1 and
        // dot 0, which gives 90.
        m_bends[static_cast<size_t>(i)] = std::atan2(Cross(here, there), Dot(here, there)) / kDegrees;
        const Vector2 place = Point(i).position;
        m_low = Min(m_low, place);
        m_high = Max(m_high, place);
    }
    for (const SamplingPoint& point : track.Line(2).m_samplingPoints) {
        // Points of the road that are nearest to no point of the lane keep 0.
        const auto nearest = static_cast<size_t>(track.FindClosestPointIndex(point.position, 1));
        m_pitOffsets[nearest] = track.GetLateralDistance(point.position, 1);
    }
}

Vector3 CircuitShape::Beside(int index, float offset, float height) const {
    const SamplingPoint& point = Point(index);
    const Vector2 ground = point.position + LeftOf(point.direction) * offset;
    return {ground.x, height, ground.y};
}

float CircuitShape::DistanceToRoad(Vector2 ground) const {
    float nearest = std::numeric_limits<float>::max();
    for (int i = 0; i < kPoints; i += kCoarse) {
        const Vector2 way = ground - Point(i).position;
        // Squares are compared, so that one root at the end is enough.
        nearest = std::min(nearest, Dot(way, way));
        if (!HasPits(i)) continue;
        const Vector2 lane = way - LeftOf(Point(i).direction) * PitOffset(i);
        nearest = std::min(nearest, Dot(lane, lane));
    }
    return std::sqrt(nearest);
}

} // namespace torvane
