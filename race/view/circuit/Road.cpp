#include "race/view/circuit/CircuitParts.h"

#include <cmath>

namespace torvane {
namespace {

constexpr float kRoad = CircuitShape::kRoadHalfWidth;
constexpr Color kWhite{0.82f, 0.82f, 0.8f, 1};
// The road is laid on the land, and everything painted on it lies a little higher.
constexpr float kPainted = 0.03f;
constexpr float kVerge = -0.45f;
// Nobody drives on what lies outside of the kerbs: it stays pale.
constexpr Color kPale{1.9f, 1.9f, 1.9f, 1};

// A strip between two offsets from one point to the next.
struct Strip {
    float left;
    float right;
    float leftHeight = 0;
    float rightHeight = 0;
};

void AddStrip(const CircuitShape& shape, int i, const Strip& strip, const std::array<Color, 4>& colors,
              MeshBuilder& mesh) {
    mesh.AddQuad({shape.Beside(i, strip.left, strip.leftHeight), shape.Beside(i + 1, strip.left, strip.leftHeight),
                  shape.Beside(i + 1, strip.right, strip.rightHeight), shape.Beside(i, strip.right, strip.rightHeight)},
                 colors);
}

// Tyres leave their rubber where most cars drive, most of it where they brake. The opacity tells the surface how far to
// the left it is.
Color RoadColor(const CircuitShape& shape, const CircuitLook& look, int i, float offset) {
    const float distance = std::abs(offset - shape.IdealOffset(i));
    constexpr int kBraking = 12;
    const float braking = std::min(std::abs(shape.Bend(i + kBraking)) / 25, 1.0f);
    const float rubber = (0.4f + 0.4f * braking) * std::exp(-distance * distance / 6);
    const float grain = 0.06f * std::sin(static_cast<float>(i) * 1.7f + offset * 0.9f);
    const float light = look.isNight ? MastLight(i, offset) : 1;
    const Color surface = Lerp(look.asphalt, {0.02f, 0.02f, 0.02f, 1}, std::clamp(rubber + grain, 0.0f, 1.0f));
    return {surface.r * light, surface.g * light, surface.b * light, 0.5f + 0.45f * offset / kRoad};
}

void AddSurface(const CircuitShape& shape, const CircuitLook& look, int i, MeshBuilder& mesh) {
    constexpr int kLanes = 6;
    for (int lane = 0; lane < kLanes; ++lane) {
        const float left = kRoad - 2 * kRoad * static_cast<float>(lane) / kLanes;
        const float right = left - 2 * kRoad / kLanes;
        AddStrip(shape, i, {left, right},
                 {RoadColor(shape, look, i, left), RoadColor(shape, look, i + 1, left),
                  RoadColor(shape, look, i + 1, right), RoadColor(shape, look, i, right)},
                 mesh);
    }
    for (const float side : {1.0f, -1.0f}) {
        const float middle = side * (kRoad - 0.45f);
        AddStrip(shape, i, {middle + 0.12f, middle - 0.12f, kPainted, kPainted}, {kWhite, kWhite, kWhite, kWhite},
                 mesh);
    }
}

// Kerbs in corners, room outside of them, and a verge that is mown in stripes.
void AddEdge(const Stretch& stretch, const CircuitLook& look, MeshBuilder& road, MeshBuilder& land) {
    const auto& [shape, i, side] = stretch;
    float edge = kRoad;
    const auto add = [&](MeshBuilder& mesh, float width, float height, float nextHeight, const Color& color) {
        mesh.AddQuad(stretch.Between({edge, height}, {edge + width, nextHeight}), color);
        edge += width;
    };
    if (shape.IsCorner(i)) add(road, 1.3f, 0.05f, 0.09f, i / 2 % 2 == 0 ? look.kerb : kWhite);
    const bool isOutside = stretch.IsOutsideOfCorner();
    if (isOutside && !shape.HasPits(i)) {
        add(road, 3.5f, 0, 0, look.asphalt * kPale);
        add(land, 5.5f, 0, -0.05f, look.runOff);
    }
    const float stripe = i / 4 % 2 == 0 ? 1.0f : 0.8f;
    add(land, 5, isOutside ? -0.05f : 0.0f, kVerge, look.ground * Color{stripe, stripe, stripe, 1});
}

void AddPitLane(const CircuitShape& shape, const CircuitLook& look, int i, MeshBuilder& mesh) {
    const float offset = shape.PitOffset(i);
    const float next = shape.PitOffset(i + 1);
    if (std::abs(offset) < 4 || std::abs(next) < 4) return;
    constexpr float kHalfWidth = 5;
    const Color lane = Lerp(look.asphalt, kWhite, 0.12f);
    const auto at = [&](int point, float middle, float aside) { return shape.Beside(point, middle + aside, 0.015f); };
    mesh.AddQuad({at(i, offset, kHalfWidth), at(i + 1, next, kHalfWidth), at(i + 1, next, -kHalfWidth),
                  at(i, offset, -kHalfWidth)},
                 lane);
    const float inner = offset > 0 ? -kHalfWidth : kHalfWidth;
    mesh.AddQuad(
        {shape.Beside(i, offset + inner + 0.15f, kPainted), shape.Beside(i + 1, next + inner + 0.15f, kPainted),
         shape.Beside(i + 1, next + inner - 0.15f, kPainted), shape.Beside(i, offset + inner - 0.15f, kPainted)},
        kWhite);
}

// Chequered.
void AddStartLine(const CircuitShape& shape, MeshBuilder& mesh) {
    constexpr int kRows = 2;
    constexpr int kSquares = 12;
    constexpr float kWidth = 2 * kRoad / kSquares;
    constexpr float kLength = 0.9f;
    const Vector2 ahead = shape.Point(0).direction;
    const Vector3 along = Vector3{ahead.x, 0, ahead.y} * kLength;
    for (int row = 0; row < kRows; ++row) {
        for (int square = 0; square < kSquares; ++square) {
            const float left = kRoad - kWidth * static_cast<float>(square);
            const Vector3 from = shape.Beside(0, left, kPainted) + along * static_cast<float>(row);
            const Vector3 to = shape.Beside(0, left - kWidth, kPainted) + along * static_cast<float>(row);
            const float tone = (row + square) % 2 == 0 ? 0.85f : 0.04f;
            mesh.AddQuad({from, from + along, to + along, to}, Color{tone, tone, tone, 1});
        }
    }
}

} // namespace

void BuildRoad(const CircuitShape& shape, const CircuitLook& look, MeshBuilder& mesh, MeshBuilder& land) {
    for (int i = 0; i < CircuitShape::kPoints; ++i) {
        AddSurface(shape, look, i, mesh);
        for (const float side : {1.0f, -1.0f}) AddEdge({shape, i, side}, look, mesh, land);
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
        const Vector3 nose = Vector3{place.position.y, kPainted, place.position.x} + ahead * 4.2f;
        const auto add = [&](Vector3 from, Vector3 along, Vector3 aside) {
            mesh.AddQuad({from - aside, from - aside + along, from + aside + along, from + aside}, kWhite);
        };
        add(nose, ahead * 0.25f, right * kHalfWidth);
        add(nose - right * kHalfWidth - ahead * 1.6f, ahead * 1.6f, right * 0.12f);
        add(nose + right * kHalfWidth - ahead * 1.6f, ahead * 1.6f, right * 0.12f);
    }
}

} // namespace torvane
