#include "race/sim/CollisionBox.h"

namespace torvane {
namespace {

// Half of what a box covers along an axis.
float Reach(const CollisionBox& box, Vector2 axis) {
    return std::abs(Cross(box.ahead, axis)) * box.halfSize.x + std::abs(Dot(box.ahead, axis)) * box.halfSize.y;
}

} // namespace

// Two rectangles are apart exactly when they are apart along one of their four sides.
bool CollisionBox::Collides(const CollisionBox& other) const {
    const Vector2 way = other.center - center;
    const auto overlap = [&](Vector2 axis) {
        return std::abs(Dot(way, axis)) <= Reach(*this, axis) + Reach(other, axis);
    };
    return overlap(ahead) && overlap({-ahead.y, ahead.x}) && overlap(other.ahead) &&
           overlap({-other.ahead.y, other.ahead.x});
}

} // namespace torvane
