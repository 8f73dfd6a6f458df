/*
 * Sets up floodlight masts along the road on alternating sides, and tells how bright the road is
 * below them. BuildMasts and MastLight share the spacing and SideOf, so that the pools of light
 * lie where the masts are.
 */
#include "race/view/circuit/CircuitParts.h"

#include <cmath>

namespace torvane {
namespace {

// Points from one to the next. They stand on the left and on the right in turn.
constexpr int kSpacing = 20;
constexpr float kDistance = 22.5f;
constexpr float kHeight = 17;

float SideOf(int point) { return point / kSpacing % 2 == 0 ? 1.0f : -1.0f; }

} // namespace

float MastLight(int point, float offset) {
    // Counted from the middle of each 20 points, where BuildMasts puts its mast.
    const float along = static_cast<float>(point % kSpacing - kSpacing / 2) / 5.5f;
    const float across = (offset - SideOf(point) * 5) / 13;
    // The pool is centred 5 metres towards the mast and reaches 0.78 + 1.56 = 2.34 there; far from
    // it 0.78 remains.
    return 0.78f + 1.56f * std::exp(-along * along - across * across);
}

std::vector<Vector3> BuildMasts(const CircuitShape& shape, CircuitBuildings& buildings) {
    constexpr int kLampsInRow = 4;
    std::vector<Vector3> lights;
    for (int i = kSpacing / 2; i < CircuitShape::kPoints; i += kSpacing) {
        const Stretch stretch{shape, i, SideOf(i)};
        if (stretch.HasPitLane()) continue;
        const Vector2 ahead = stretch.Ahead();
        buildings.walls.AddBox(stretch.At({kDistance, 0}), ahead, {0.45f, kHeight, 0.45f}, {0.3f, 0.31f, 0.34f, 1});
        buildings.walls.AddBox(stretch.At({kDistance - 0.9f, kHeight - 0.6f}), ahead, {0.5f, 2.2f, 6}, kDarkPaint);
        const Vector3 face = stretch.At({kDistance - 1.2f, kHeight - 0.5f});
        for (int lamp = 0; lamp < 2 * kLampsInRow; ++lamp) {
            // Four lamps centred on the mast, from -2.19 to 2.19; the other four sit 1.05 above
            // them.
            const float along = 1.46f * (static_cast<float>(lamp % kLampsInRow) - 1.5f);
            const Vector3 place{ahead.x * along, lamp < kLampsInRow ? 0.0f : 1.05f, ahead.y * along};
            buildings.lamps.AddBox(face + place, ahead, {0.1f, 0.85f, 1.1f}, {1, 1, 1, 1});
        }
        lights.push_back(face + Vector3{0, 1, 0});
    }
    return lights;
}

} // namespace torvane
