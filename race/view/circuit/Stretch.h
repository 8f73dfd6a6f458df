#pragma once
#include "race/view/circuit/CircuitShape.h"

namespace torvane {

// The ground beside the road from one of its points to the next. Places are given by their distance from the road's
// middle and their height.
struct Stretch {
    using Face = std::array<Vector3, 4>;

    const CircuitShape& shape;
    int point;
    // 1 to the left of the road, -1 to its right.
    float side;

    // Where it begins.
    Vector3 At(Vector2 place) const { return shape.Beside(point, side * place.x, place.y); }
    Vector2 Ahead() const { return shape.Point(point).direction; }
    // As long as the stretch, from one place of its section to another one. Whoever looks from the road sees what rises
    // from its front.
    Face Between(Vector2 from, Vector2 to) const { return {Left(from), Left(to), Right(to), Right(from)}; }

    bool HasPitLane() const { return shape.PitOffset(point) * side > 4; }
    bool IsOutsideOfCorner() const { return shape.IsCorner(point) && shape.Bend(point) * side < 0; }

private:
    // As they are seen from the road.
    Vector3 Left(Vector2 place) const { return shape.Beside(side > 0 ? point : point + 1, side * place.x, place.y); }
    Vector3 Right(Vector2 place) const { return shape.Beside(side > 0 ? point + 1 : point, side * place.x, place.y); }
};

} // namespace torvane
