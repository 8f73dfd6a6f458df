#include "race/view/circuit/RoadFaces.h"

#include <algorithm>

namespace torvane {

std::array<Vector3, 4> PlacesOf(const CircuitShape& shape, const RoadCorners& corners) {
    std::array<Vector3, 4> places;
    std::ranges::transform(corners, places.begin(), [&shape](const RoadCorner& corner) {
        return shape.Beside(corner.point, corner.offset, corner.height);
    });
    return places;
}

void AddRoadFace(const CircuitShape& shape, const RoadCorners& corners, const std::array<Color, 4>& colors,
                 MeshBuilder& road) {
    // Metres to the next point, nearly: the blocks of a kerb go into it without a rest.
    constexpr float kPointLength = 5;
    std::array<Vector2, 4> ways;
    std::ranges::transform(corners, ways.begin(), [](const RoadCorner& corner) {
        return Vector2{kPointLength * static_cast<float>(corner.point), corner.offset};
    });
    road.AddPattern(PlacesOf(shape, corners), colors, ways);
}

} // namespace torvane
