/*
 * Lays the asphalt, the pit lane and the painted marks of a circuit. BuildRoad goes round the
 * points once, building for each the stretch to the next point with its surface, both edges and
 * the pit lane, and adds the start line at the end; BuildGrid puts the marks for the starting cars
 * on a mesh of its caller's choice. Every face here goes through AddPattern, directly or by
 * AddRoadFace, so the uvs keep step with the positions. Opacity does not mean transparency: it
 * tells the surface what it is made of.
 */
#include "race/view/circuit/CircuitParts.h"
#include "race/view/circuit/RoadFaces.h"

#include <algorithm>
#include <cmath>

namespace torvane {
namespace {

constexpr float kRoad = CircuitShape::kRoadHalfWidth;
// Its opacity marks it as paint, so changes to the colour have to leave that value as it is.
constexpr Color kWhite{0.82f, 0.82f, 0.8f, kPaint};
// The road is laid on the land, and everything painted on it lies a little higher.
constexpr float kPainted = 0.03f;
// The lines along its edges: from the road's middle to theirs, and half of their width.
constexpr float kEdgeLine = kRoad - 0.45f;
constexpr float kHalfLine = 0.13f;

// Tyres leave their rubber where most cars drive, most of it where they brake.
Color RoadColor(const CircuitShape& shape, const CircuitLook& look, int i, float offset) {
    const float distance = std::abs(offset - shape.IdealOffset(i));
    constexpr int kBraking = 12;
    // Looks 12 points ahead, so the rubber thickens before a bend and not in it. A bend of 25 or
    // more, to either side, counts in full.
    const float braking = std::min(std::abs(shape.Bend(i + kBraking)) / 25, 1.0f);
    // At most 0.8, on the ideal line before a sharp bend. Three metres beside it, exp(-1.5) leaves
    // about 0.18.
    const float rubber = (0.4f + 0.4f * braking) * std::exp(-distance * distance / 6);
    const float grain = 0.06f * std::sin(static_cast<float>(i) * 1.7f + offset * 0.9f);
    const float light = look.isNight ? MastLight(i, offset) : 1;
    const Color surface = Lerp(look.asphalt, {0.02f, 0.02f, 0.02f, 1}, std::clamp(rubber + grain, 0.0f, 1.0f));
    // Light dims the colour but not the opacity, which carries the rubber: 0 gives 1 and 0.8 gives
    // 0.68, so asphalt stays well above the value for paint.
    return {surface.r * light, surface.g * light, surface.b * light, std::lerp(1.0f, kMostRubber, rubber)};
}

// A band along the road. Its middle has an offset at the point and another one at the next.
void AddBand(const CircuitShape& shape, int i, Vector2 offset, float halfWidth, float height, const Color& color,
             MeshBuilder& mesh) {
    // Positive offsets are to the left, so this starts at the near left corner and goes clockwise.
    AddRoadFace(shape,
                {{{i, offset.x + halfWidth, height},
                  {i + 1, offset.y + halfWidth, height},
                  {i + 1, offset.y - halfWidth, height},
                  {i, offset.x - halfWidth, height}}},
                {color, color, color, color}, mesh);
}

void AddLine(const CircuitShape& shape, int i, Vector2 offset, MeshBuilder& mesh) {
    AddBand(shape, i, offset, kHalfLine, kPainted, kWhite, mesh);
}

void AddSurface(const CircuitShape& shape, const CircuitLook& look, int i, MeshBuilder& mesh) {
    constexpr int kLanes = 6;
    for (int lane = 0; lane < kLanes; ++lane) {
        // Six strips give the rubber enough corners across the road to show as a dark track.
        // Neighbours ask for the colour at the same offset, so no seam appears between them.
        const float left = kRoad - 2 * kRoad * static_cast<float>(lane) / kLanes;
        const float right = left - 2 * kRoad / kLanes;
        AddRoadFace(shape, {{{i, left}, {i + 1, left}, {i + 1, right}, {i, right}}},
                    {RoadColor(shape, look, i, left), RoadColor(shape, look, i + 1, left),
                     RoadColor(shape, look, i + 1, right), RoadColor(shape, look, i, right)},
                    mesh);
    }
    for (const float side : {1.0f, -1.0f}) AddLine(shape, i, Vector2{side, side} * kEdgeLine, mesh);
}

void AddPitLane(const CircuitShape& shape, const CircuitLook& look, int i, MeshBuilder& mesh) {
    const Vector2 offset{shape.PitOffset(i), shape.PitOffset(i + 1)};
    // Too near the road's middle there is no lane to draw. One end is enough to drop the whole
    // stretch.
    if (std::abs(offset.x) < 4 || std::abs(offset.y) < 4) return;
    constexpr float kHalfWidth = 5;
    // Halfway between the road and its paint, so it covers the one and stays under the other.
    AddBand(shape, i, offset, kHalfWidth, 0.015f, Lerp(look.asphalt, kWhite, 0.12f).WithAlpha(0.85f), mesh);
    // The line goes on the edge that faces the road: a lane at 14 has it at 9, one at -14 at -9.
    const float inner = offset.x > 0 ? -kHalfWidth : kHalfWidth;
    AddLine(shape, i, offset + Vector2{inner, inner}, mesh);
}

// Anywhere on the ground.
void AddPaint(const std::array<Vector3, 4>& corners, const Color& color, MeshBuilder& mesh) {
    std::array<Vector2, 4> places;
    // These corners belong to no point of the road, so their place in the pattern is simply where
    // they are on the ground, in metres.
    std::ranges::transform(corners, places.begin(), [](Vector3 corner) { return Vector2{corner.x, corner.z}; });
    mesh.AddPattern(corners, {color, color, color, color}, places);
}

// Chequered, from one edge's line to the other.
void AddStartLine(const CircuitShape& shape, MeshBuilder& mesh) {
    constexpr int kRows = 2;
    constexpr int kSquares = 12;
    constexpr float kHalfWidth = kEdgeLine - kHalfLine;
    constexpr float kWidth = 2 * kHalfWidth / kSquares;
    constexpr float kLength = 0.9f;
    const Vector2 ahead = shape.Point(0).direction;
    // The direction at point 0 serves both rows, so the squares stay straight even if the road
    // bends there.
    const Vector3 along = Vector3{ahead.x, 0, ahead.y} * kLength;
    for (int row = 0; row < kRows; ++row) {
        for (int square = 0; square < kSquares; ++square) {
            const float left = kHalfWidth - kWidth * static_cast<float>(square);
            const Vector3 from = shape.Beside(0, left, kPainted) + along * static_cast<float>(row);
            const Vector3 to = shape.Beside(0, left - kWidth, kPainted) + along * static_cast<float>(row);
            // Row and square together decide, so the second row begins with the other tone.
            const float tone = (row + square) % 2 == 0 ? 0.85f : 0.04f;
            AddPaint({from, from + along, to + along, to}, {tone, tone, tone, kPaint}, mesh);
        }
    }
}

} // namespace

void BuildRoad(const CircuitShape& shape, const CircuitLook& look, MeshBuilder& mesh, MeshBuilder& land) {
    for (int i = 0; i < CircuitShape::kPoints; ++i) {
        AddSurface(shape, look, i, mesh);
        // Edges put their paved strips on the road and their planted ones on the land, which gets
        // plain quads without uvs. The two meshes must not be swapped or merged.
        for (const float side : {1.0f, -1.0f}) BuildRoadEdge({shape, i, side}, look, mesh, land);
        AddPitLane(shape, look, i, mesh);
    }
    AddStartLine(shape, mesh);
}

// A line across before the nose of each car, with two short ones beside it.
void BuildGrid(const CircuitDataVO& data, MeshBuilder& mesh) {
    constexpr float kHalfWidth = 2;
    for (const GridPositions& place : data.GridPositions) {
        const Vector3 ahead = place.rotation * Vector3{0, 0, 1};
        const Vector3 right = place.rotation * Vector3{1, 0, 0};
        // The data's x and y change places to become the world's z and x, and its own height is
        // not used. The nose is 4.2 metres before the car's place.
        const Vector3 nose = Vector3{place.position.y, kPainted, place.position.x} + ahead * 4.2f;
        // Takes the middle of the near end, the full length and half of the width.
        const auto add = [&](Vector3 from, Vector3 along, Vector3 aside) {
            AddPaint({from - aside, from - aside + along, from + aside + along, from + aside}, kWhite, mesh);
        };
        add(nose, ahead * 0.25f, right * kHalfWidth);
        // Starts 1.6 metres behind the nose and ends level with it, where it meets the end of the
        // line across.
        add(nose - right * kHalfWidth - ahead * 1.6f, ahead * 1.6f, right * 0.12f);
        add(nose + right * kHalfWidth - ahead * 1.6f, ahead * 1.6f, right * 0.12f);
    }
}

} // namespace torvane
