/*
 * Answers for a rectangle's shape whether a point lies inside of it and which polygon draws it.
 * Contains and Trace limit the corner length in the same way, so that touches follow the line that
 * is traced. Round corners are split by ArcSteps, which takes the radius in pixels.
 */
#include "engine/ui/Shape.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace torvane {
namespace {

constexpr float kQuarter = std::numbers::pi_v<float> / 2;

// Goes round the four corner centres from the lower left one. Angles begin at half a turn, so the
// first point is the lower end of the left side and each corner ends where the next side begins.
void TraceRound(const Rect& area, float radius, float pixels, std::vector<Vector2>& points) {
    const Vector2 low = area.Low() + Vector2{radius, radius};
    const Vector2 high = area.High() - Vector2{radius, radius};
    const Vector2 centers[4] = {low, {high.x, low.y}, high, {low.x, high.y}};
    const int steps = ArcSteps(radius * pixels, kQuarter);
    // Where a side has no straight part, its two corners share a point.
    const auto isNew = [&](Vector2 point, Vector2 other) { return Distance(point, other) * pixels > 0.01f; };
    for (int side = 0; side < 4; ++side) {
        for (int step = 0; step <= steps; ++step) {
            const float angle =
                kQuarter * (static_cast<float>(2 + side) + static_cast<float>(step) / static_cast<float>(steps));
            const Vector2 point = centers[side] + Vector2{std::cos(angle), std::sin(angle)} * radius;
            if (points.empty() || isNew(point, points.back())) points.push_back(point);
        }
    }
    // The last arc ends on the first point if the left side has no straight part, as in a circle.
    if (!isNew(points.front(), points.back())) points.pop_back();
}

} // namespace

int ArcSteps(float radiusInPixels, float angle) {
    // How far the middle of a line may lie inside of the arc, in pixels.
    constexpr float kStray = 0.15f;
    // The middle of a line across twice `half` strays by radius * (1 - cos(half)), solved here for
    // `half`. The inner max keeps a radius of 0 from dividing by zero. At 50 pixels the share is
    // 0.003 and `half` about 0.077, which makes 11 lines of a quarter turn.
    const float half = std::acos(1 - std::min(kStray / std::max(radiusInPixels, kStray), 0.3f));
    return std::max(2, static_cast<int>(std::ceil(angle / (2 * half))));
}

bool Outline::Contains(const Rect& area, Vector2 point) const {
    if (!area.Contains(point)) return false;
    const Vector2 low = point - area.Low();
    const Vector2 high = area.High() - point;
    const float most = std::min(area.width, area.height);
    switch (shape) {
        case Shape::Box: return true;
        case Shape::Round: {
            const float radius = std::min(corner, most / 2);
            // Both gaps are above 0 only in the square between a corner and its arc's centre;
            // elsewhere the rectangle's own test is enough.
            const Vector2 gap{radius - std::min(low.x, high.x), radius - std::min(low.y, high.y)};
            return gap.x <= 0 || gap.y <= 0 || Length(gap) <= radius;
        }
        case Shape::Cut: {
            const float cut = std::min(corner, most);
            // Each sum grows from 0 at a cut corner and equals `cut` along the slanted edge.
            return low.x + high.y >= cut && high.x + low.y >= cut;
        }
        case Shape::Slant: {
            // The lean for each unit of height: the left side recedes towards the top, the right
            // one towards the bottom.
            const float lean = std::min(corner, area.width / 2) / area.height;
            return low.x >= lean * low.y && high.x >= lean * high.y;
        }
    }
    return true;
}

void Outline::Trace(const Rect& area, float pixels, std::vector<Vector2>& points) const {
    points.clear();
    const Vector2 low = area.Low();
    const Vector2 high = area.High();
    const float most = std::min(area.width, area.height);
    switch (shape) {
        case Shape::Box: points = {low, {high.x, low.y}, high, {low.x, high.y}}; break;
        case Shape::Slant: {
            const float lean = std::min(corner, area.width / 2);
            points = {low, {high.x - lean, low.y}, high, {low.x + lean, high.y}};
            break;
        }
        case Shape::Cut: {
            const float cut = std::min(corner, most);
            points = {low,  {high.x - cut, low.y}, {high.x, low.y + cut},
                      high, {low.x + cut, high.y}, {low.x, high.y - cut}};
            break;
        }
        case Shape::Round: TraceRound(area, std::min(corner, most / 2), pixels, points);
    }
}

} // namespace torvane
