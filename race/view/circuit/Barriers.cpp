#include "race/view/circuit/CircuitParts.h"

namespace torvane {
namespace {

constexpr float kDistance = 20;
constexpr float kNarrowDistance = 13;
constexpr float kHeight = 1.5f;
// Points that one board is long.
constexpr int kBoard = 5;

constexpr std::array<Color, 7> kBoards{{{0.85f, 0.86f, 0.88f, 1},
                                        {0.05f, 0.16f, 0.42f, 1},
                                        {0.9f, 0.72f, 0.05f, 1},
                                        {0.7f, 0.06f, 0.08f, 1},
                                        {0.06f, 0.07f, 0.08f, 1},
                                        {0.62f, 0.8f, 0.08f, 1},
                                        {0.04f, 0.38f, 0.4f, 1}}};

void AddWall(const CircuitShape& shape, int i, float offset, Color color, MeshBuilder& mesh) {
    const float back = offset + (offset > 0 ? 0.5f : -0.5f);
    const auto face = [&](float from, float to, float low, float high) {
        mesh.AddQuad({shape.Beside(i, from, low), shape.Beside(i, to, high), shape.Beside(i + 1, to, high),
                      shape.Beside(i + 1, from, low)},
                     color);
    };
    // Towards the road, along the top, and away from it.
    if (offset > 0) {
        mesh.AddQuad({shape.Beside(i, offset, -0.5f), shape.Beside(i, offset, kHeight),
                      shape.Beside(i + 1, offset, kHeight), shape.Beside(i + 1, offset, -0.5f)},
                     color);
        mesh.AddQuad({shape.Beside(i, back, kHeight), shape.Beside(i + 1, back, kHeight),
                      shape.Beside(i + 1, offset, kHeight), shape.Beside(i, offset, kHeight)},
                     color);
        mesh.AddQuad({shape.Beside(i + 1, back, -0.5f), shape.Beside(i + 1, back, kHeight),
                      shape.Beside(i, back, kHeight), shape.Beside(i, back, -0.5f)},
                     Lerp(color, {0.3f, 0.3f, 0.3f, 1}, 0.8f));
    } else {
        mesh.AddQuad({shape.Beside(i + 1, offset, -0.5f), shape.Beside(i + 1, offset, kHeight),
                      shape.Beside(i, offset, kHeight), shape.Beside(i, offset, -0.5f)},
                     color);
        mesh.AddQuad({shape.Beside(i, offset, kHeight), shape.Beside(i + 1, offset, kHeight),
                      shape.Beside(i + 1, back, kHeight), shape.Beside(i, back, kHeight)},
                     color);
        face(back, back, -0.5f, kHeight);
    }
}

} // namespace

void BuildBarriers(const CircuitShape& shape, const CircuitLook&, Random& random, MeshBuilder& mesh) {
    for (const float side : {1.0f, -1.0f}) {
        Color color = kBoards[0];
        for (int i = 0; i < CircuitShape::kPoints; ++i) {
            if (i % kBoard == 0)
                color = kBoards[static_cast<size_t>(random.Range(0, static_cast<int32_t>(kBoards.size())))];
            // The pits have a wall of their own.
            if (shape.PitOffset(i) * side > 4) continue;
            float distance = kDistance;
            const Vector3 place = shape.Beside(i, side * distance);
            if (shape.DistanceToOtherRoad({place.x, place.z}, i) < kDistance) distance = kNarrowDistance;
            const Vector3 near = shape.Beside(i, side * distance);
            if (shape.DistanceToOtherRoad({near.x, near.z}, i) < kNarrowDistance) continue;
            AddWall(shape, i, side * distance, color, mesh);
        }
    }
}

} // namespace torvane
