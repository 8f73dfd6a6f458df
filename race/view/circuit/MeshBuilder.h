#pragma once
#include "engine/scene/view/Model.h"

namespace torvane {

// Collects flat coloured faces for one mesh. Corners go clockwise as the face is seen.
class MeshBuilder {
public:
    void AddQuad(const std::array<Vector3, 4>& corners, Color color) { AddQuad(corners, {color, color, color, color}); }
    void AddQuad(const std::array<Vector3, 4>& corners, const std::array<Color, 4>& colors);
    // With a place on the material's pattern for each corner. A mesh has such faces alone.
    void AddPattern(const std::array<Vector3, 4>& corners, const std::array<Color, 4>& colors,
                    const std::array<Vector2, 4>& places);
    // With a part of the material's picture, from its upper left to its lower right.
    void AddPicture(const std::array<Vector3, 4>& corners, Vector2 from, Vector2 to);
    void AddTriangle(const std::array<Vector3, 3>& corners, const std::array<Color, 3>& colors);
    // A net of places, row by row, whose faces flow into each other.
    void AddHills(std::span<const Vector3> places, std::span<const Color> colors, size_t rowLength);
    // Level rectangles, seen from above and from below; sizes are across `ahead` and along it.
    void AddFloor(Vector3 middle, Vector2 ahead, Vector2 size, Color color);
    void AddCeiling(Vector3 middle, Vector2 ahead, Vector2 size, Color color);
    // Without a floor. `ahead` is the direction of its length on the ground.
    void AddBox(Vector3 bottom, Vector2 ahead, Vector3 size, Color color);
    // An upright cylinder without a floor.
    void AddDrum(Vector3 bottom, float radius, float height, int sides, Color color);
    // A cone that stands on its base, darker below.
    void AddCone(Vector3 bottom, float radius, float height, int sides, Color color);

    // Eight faces of the same colour.
    void AddDiamond(Vector3 center, float radius, Color color);

    // A lump like the crown of a tree, darker below. Each seed gives it other dents.
    void AddCrown(Vector3 center, Vector3 size, Color color, int seed);

    bool IsEmpty() const { return m_mesh.indices.empty(); }
    Mesh Take() { return std::exchange(m_mesh, {}); }

private:
    void AddVertex(Vector3 position, Vector3 normal, Color color);

    Mesh m_mesh;
};

} // namespace torvane
