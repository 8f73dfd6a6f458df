#pragma once
#include "race/view/circuit/CircuitShape.h"
#include "race/view/circuit/MeshBuilder.h"

namespace torvane {

// What the road's surface reads from a colour's opacity: a kerb from its inner to its outer edge, paint, or asphalt,
// which is 1 without any rubber on it.
constexpr float kKerbInside = 0;
constexpr float kKerbOutside = 0.2f;
constexpr float kPaint = 0.4f;
constexpr float kMostRubber = 0.6f;

// The corner of a face beside a point of the road. They go clockwise from the left one at the nearer point.
struct RoadCorner {
    int point;
    float offset;
    float height = 0;
};
using RoadCorners = std::array<RoadCorner, 4>;

std::array<Vector3, 4> PlacesOf(const CircuitShape& shape, const RoadCorners& corners);
// Of the road's mesh, whose surface knows the way along the road.
void AddRoadFace(const CircuitShape& shape, const RoadCorners& corners, const std::array<Color, 4>& colors,
                 MeshBuilder& road);

} // namespace torvane
