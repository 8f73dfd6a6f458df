/*
 * Turns simple shapes into the positions, normals, colours and indices of one mesh. Boxes, drums,
 * cones and diamonds break down into quads and triangles, which own their corners, so neighbouring
 * faces share no vertex and stay flat; the nets of AddHills and AddCrown share vertices and shade
 * smoothly. Indices count from the number of positions already there, so shapes can be appended
 * one after another. Normals point to the side from which the corners go clockwise, while the
 * indices run the other way round.
 */
#include "race/view/circuit/MeshBuilder.h"

#include "engine/ui/DrawList.h"

#include <numbers>

namespace torvane {
namespace {

// Side 0 lies towards +z and the next ones turn towards +x: with 4 sides, side 1 is (radius, 0, 0)
// from the middle. Side == sides comes back to side 0, give or take rounding, so loops ask for
// side + 1 without wrapping it.
Vector3 OnCircle(Vector3 middle, float radius, int side, int sides) {
    const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(side) / static_cast<float>(sides);
    return middle + Vector3{std::sin(angle) * radius, 0, std::cos(angle) * radius};
}

} // namespace

// Grows three lists together, so that one index fits them all. It leaves the uvs alone, which is
// why AddPattern adds them itself.
void MeshBuilder::AddVertex(Vector3 position, Vector3 normal, Color color) {
    m_mesh.positions.push_back(position);
    m_mesh.normals.push_back(normal);
    m_mesh.colors.push_back(PackColor(color));
}

void MeshBuilder::AddQuad(const std::array<Vector3, 4>& corners, const std::array<Color, 4>& colors) {
    const auto first = static_cast<uint32_t>(m_mesh.positions.size());
    // The cross product of the diagonals takes in all four corners, even when they are not quite
    // in one plane.
    const Vector3 normal = Normalized(Cross(corners[2] - corners[0], corners[3] - corners[1]));
    for (size_t i = 0; i < corners.size(); ++i) AddVertex(corners[i], normal, colors[i]);
    // Splits the quad along the diagonal between corners 0 and 2. After 8 earlier positions the
    // indices are 8, 10, 9 and 8, 11, 10.
    for (const uint32_t corner : {0u, 2u, 1u, 0u, 3u, 2u}) m_mesh.indices.push_back(first + corner);
}

void MeshBuilder::AddPattern(const std::array<Vector3, 4>& corners, const std::array<Color, 4>& colors,
                             const std::array<Vector2, 4>& places) {
    AddQuad(corners, colors);
    // Uvs are matched to positions by their place in the list. A plain quad added before would
    // have positions without uvs, and these four would fall to its corners.
    m_mesh.uvs.insert(m_mesh.uvs.end(), places.begin(), places.end());
}

void MeshBuilder::AddPicture(const std::array<Vector3, 4>& corners, Vector2 from, Vector2 to) {
    // The first corner gets the lower left of the picture, so callers start there and go on
    // clockwise.
    AddPattern(corners, {}, {{{from.x, to.y}, from, {to.x, from.y}, to}});
}

void MeshBuilder::AddTriangle(const std::array<Vector3, 3>& corners, const std::array<Color, 3>& colors) {
    const auto first = static_cast<uint32_t>(m_mesh.positions.size());
    const Vector3 normal = Normalized(Cross(corners[1] - corners[0], corners[2] - corners[0]));
    for (size_t i = 0; i < corners.size(); ++i) AddVertex(corners[i], normal, colors[i]);
    for (const uint32_t corner : {0u, 2u, 1u}) m_mesh.indices.push_back(first + corner);
}

void MeshBuilder::AddHills(std::span<const Vector3> places, std::span<const Color> colors, size_t rowLength) {
    const auto first = static_cast<uint32_t>(m_mesh.positions.size());
    // The row length must not be 0. Places after the last full row are left out, and colors needs
    // an entry for each place used.
    const size_t rows = places.size() / rowLength;
    for (size_t row = 0; row < rows; ++row) {
        for (size_t column = 0; column < rowLength; ++column) {
            const size_t at = row * rowLength + column;
            // The slope comes from the neighbours on both sides; at a border the place itself
            // stands in for the one it lacks. With rows of 3, place 4 uses 3 and 5, 1 and 7, but
            // place 0 uses 0 and 1, 0 and 3.
            const size_t left = at - (column > 0 ? 1 : 0);
            const size_t right = at + (column + 1 < rowLength ? 1 : 0);
            const size_t near = at - (row > 0 ? rowLength : 0);
            const size_t far = at + (row + 1 < rows ? rowLength : 0);
            AddVertex(places[at], Normalized(Cross(places[far] - places[near], places[right] - places[left])),
                      colors[at]);
            // The last row and column start no cell, their vertices just close the cells before.
            // With rows of 3, place 0 yields the triangles 0, 1, 3 and 1, 4, 3.
            if (column + 1 == rowLength || row + 1 == rows) continue;
            const auto corner = first + static_cast<uint32_t>(at);
            const auto above = corner + static_cast<uint32_t>(rowLength);
            for (const uint32_t index : {corner, corner + 1, above, corner + 1, above + 1, above}) {
                m_mesh.indices.push_back(index);
            }
        }
    }
}

void MeshBuilder::AddFloor(Vector3 middle, Vector2 ahead, Vector2 size, Color color) {
    // The direction needs length 1, or it would scale the rectangle. Half sizes are used because
    // the middle is given.
    const Vector3 along = Vector3{ahead.x, 0, ahead.y} * (size.y / 2);
    const Vector3 right = Vector3{ahead.y, 0, -ahead.x} * (size.x / 2);
    AddQuad({middle - right - along, middle - right + along, middle + right + along, middle + right - along}, color);
}

// A negative width turns it over.
void MeshBuilder::AddCeiling(Vector3 middle, Vector2 ahead, Vector2 size, Color color) {
    AddFloor(middle, ahead, {-size.x, size.y}, color);
}

void MeshBuilder::AddBox(Vector3 bottom, Vector2 ahead, Vector3 size, Color color) {
    const Vector3 along = Vector3{ahead.x, 0, ahead.y} * (size.z / 2);
    const Vector3 right = Vector3{ahead.y, 0, -ahead.x} * (size.x / 2);
    const Vector3 up{0, size.y, 0};
    const std::array<Vector3, 4> floor{bottom - right - along, bottom - right + along, bottom + right + along,
                                       bottom + right - along};
    AddQuad({floor[0] + up, floor[1] + up, floor[2] + up, floor[3] + up}, color);
    for (size_t i = 0; i < floor.size(); ++i) {
        // Goes back along the floor's edge: seen from outside, the next corner is on the left, and
        // the wall must start there to be clockwise.
        const Vector3 from = floor[(i + 1) % floor.size()];
        const Vector3 to = floor[i];
        AddQuad({from, from + up, to + up, to}, color);
    }
}

void MeshBuilder::AddDrum(Vector3 bottom, float radius, float height, int sides, Color color) {
    const Vector3 top = bottom + Vector3{0, height, 0};
    for (int side = 0; side < sides; ++side) {
        const Vector3 left = OnCircle(top, radius, side + 1, sides);
        const Vector3 right = OnCircle(top, radius, side, sides);
        AddQuad({OnCircle(bottom, radius, side + 1, sides), left, right, OnCircle(bottom, radius, side, sides)}, color);
        AddTriangle({right, left, top}, {color, color, color});
    }
}

void MeshBuilder::AddCone(Vector3 bottom, float radius, float height, int sides, Color color) {
    const Color shade = Lerp(color, {0, 0, 0, 1}, 0.45f);
    const Vector3 top = bottom + Vector3{0, height, 0};
    for (int side = 0; side < sides; ++side) {
        AddTriangle({OnCircle(bottom, radius, side + 1, sides), top, OnCircle(bottom, radius, side, sides)},
                    {shade, color, shade});
    }
}

void MeshBuilder::AddDiamond(Vector3 center, float radius, Color color) {
    constexpr int kSides = 4;
    const std::array colors{color, color, color};
    for (int side = 0; side < kSides; ++side) {
        const Vector3 left = OnCircle(center, radius, side + 1, kSides);
        const Vector3 right = OnCircle(center, radius, side, kSides);
        AddTriangle({left, center + Vector3{0, radius, 0}, right}, colors);
        // The two ring corners swap places against the upper face, because this one looks down.
        AddTriangle({right, center - Vector3{0, radius, 0}, left}, colors);
    }
}

// Lays four rings of six vertices around the center and joins them into a net that stays open
// beneath the last ring. The size holds half extents, and none may be 0, since the normals divide
// by it.
void MeshBuilder::AddCrown(Vector3 center, Vector3 size, Color color, int seed) {
    constexpr int kSides = 6;
    // Degrees from the top.
    constexpr std::array<float, 4> kRings{0, 50, 100, 160};
    const auto first = static_cast<uint32_t>(m_mesh.positions.size());
    const Color shade = Lerp(color, {0, 0, 0, 1}, 0.62f);
    for (size_t ring = 0; ring < kRings.size(); ++ring) {
        for (int side = 0; side < kSides; ++side) {
            const float down = kRings[ring] * kDegrees;
            // Every other ring is turned by half a side.
            const float around =
                (static_cast<float>(side) + 0.5f * static_cast<float>(ring % 2)) * 360 / kSides * kDegrees;
            const Vector3 out{std::sin(down) * std::sin(around), std::cos(down), std::sin(down) * std::cos(around)};
            // Between 0.84 and 1.16. The top ring is six vertices on one spot, so it takes no
            // dent, which would pull them apart.
            const float dent =
                1 + 0.16f * std::sin(static_cast<float>(seed + 5 * side) * 2.3f + static_cast<float>(ring) * 1.9f);
            // Dividing by the size gives the normal of the smooth, undented shape. The colour is
            // full at the top and reaches the shade at 160 degrees, where 0.55 - 0.56 is clamped
            // to 0.
            AddVertex(center + out * size * (ring == 0 ? 1 : dent), Normalized(out / size),
                      Lerp(shade, color, std::clamp(0.55f + 0.6f * out.y, 0.0f, 1.0f)));
        }
    }
    for (uint32_t ring = 0; ring + 1 < kRings.size(); ++ring) {
        for (uint32_t side = 0; side < kSides; ++side) {
            const uint32_t a = first + ring * kSides + side;
            const uint32_t b = first + ring * kSides + (side + 1) % kSides;
            const uint32_t c = a + kSides;
            const uint32_t d = b + kSides;
            // Between a and b the top ring has no length, so this triangle would have no area
            // there.
            if (ring > 0) m_mesh.indices.insert(m_mesh.indices.end(), {a, c, b});
            m_mesh.indices.insert(m_mesh.indices.end(), {b, c, d});
        }
    }
}

} // namespace torvane
