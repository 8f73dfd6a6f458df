#include "race/view/circuit/CircuitParts.h"

#include <cmath>

namespace torvane {
namespace {

constexpr Color kConcrete{0.34f, 0.35f, 0.37f, 1};
constexpr Color kDark{0.05f, 0.055f, 0.065f, 1};
constexpr Color kWhite{0.85f, 0.86f, 0.88f, 1};
constexpr Color kShade{0.16f, 0.17f, 0.19f, 1};

constexpr int kRows = 9;
constexpr float kRowDepth = 1.5f;
constexpr float kRowHeight = 0.95f;
constexpr float kPerson = 1.75f;

constexpr float kDistance = 24;
constexpr float kBack = kDistance + kRowDepth * kRows;
constexpr float kRoof = 1.2f + kRowHeight * kRows + 3.4f;

// One point's length of a stand: steps with people, and a roof with a sponsor's name above.
void AddStand(const CircuitShape& shape, int i, float side, CircuitBuildings& buildings) {
    const int left = side > 0 ? i : i + 1;
    const int right = side > 0 ? i + 1 : i;
    MeshBuilder& mesh = buildings.walls;
    // From one place of its section to another one.
    const auto face = [&](float from, float low, float to, float high) -> std::array<Vector3, 4> {
        return {shape.Beside(left, side * from, low), shape.Beside(left, side * to, high),
                shape.Beside(right, side * to, high), shape.Beside(right, side * from, low)};
    };
    for (int row = 0; row < kRows; ++row) {
        const float front = kDistance + kRowDepth * static_cast<float>(row);
        const float height = 1.2f + kRowHeight * static_cast<float>(row);
        mesh.AddQuad(face(front, row == 0 ? -0.5f : height - kRowHeight, front, height), kConcrete);
        mesh.AddQuad(face(front, height, front + kRowDepth, height), kConcrete);
        // A strip of the picture is three points long. Each row begins elsewhere in it.
        const float shift = 0.33f * static_cast<float>(row);
        const float strip = static_cast<float>(row * 3 % 4) / 4;
        buildings.people.AddPicture(face(front + kRowDepth / 2, height, front + kRowDepth / 2, height + kPerson),
                                    {static_cast<float>(left) / 3 + shift, strip + 0.002f},
                                    {static_cast<float>(right) / 3 + shift, strip + 0.248f});
    }
    const float edge = kBack - 13;
    mesh.AddQuad(face(kBack, 0, kBack, kRoof), kWhite);
    mesh.AddQuad(face(kBack + 1, kRoof, kBack + 1, -0.5f), kWhite);
    mesh.AddQuad(face(edge, kRoof + 0.4f, kBack + 1, kRoof + 0.4f), kWhite);
    mesh.AddQuad(face(kBack + 1, kRoof, edge, kRoof), kShade);
    constexpr int kBoard = 3;
    constexpr float kPictureRows = 16;
    const int piece = side > 0 ? i % kBoard : kBoard - 1 - i % kBoard;
    const Vector2 from{static_cast<float>(piece) / kBoard, static_cast<float>(i / 12 % 14) / kPictureRows};
    buildings.boards.AddPicture(face(edge, kRoof - 0.6f, edge, kRoof + 1.1f), from,
                                from + Vector2{1.0f / kBoard, 1 / kPictureRows});
}

// The walls at both sides of a point, where the stand begins or ends.
void AddStandEnd(const CircuitShape& shape, int i, float side, MeshBuilder& mesh) {
    const Vector3 front = shape.Beside(i, side * kDistance, -0.5f);
    const Vector3 foot = shape.Beside(i, side * (kBack + 1), -0.5f);
    const Vector3 top = shape.Beside(i, side * (kBack + 1), kRoof);
    const Vector3 low = shape.Beside(i, side * kDistance, 1.2f);
    mesh.AddQuad({front, low, top, foot}, kConcrete);
    mesh.AddQuad({foot, top, low, front}, kConcrete);
}

bool HasRoomForStand(const CircuitShape& shape, int i, float side) {
    if (shape.PitOffset(i) * side > 4) return false;
    const Vector3 back = shape.Beside(i, side * (kDistance + kRowDepth * kRows + 4));
    return shape.DistanceToOtherRoad({back.x, back.z}, i) > 22;
}

} // namespace

// Opposite the pits, and outside of corners where the cars are slow.
bool HasStand(const CircuitShape& shape, int point, float side) {
    constexpr int kBefore = 10;
    constexpr int kBehind = 9;
    constexpr float kSlow = 24;
    if (!HasRoomForStand(shape, point, side)) return false;
    if (point < 24 || point >= CircuitShape::kPoints - 52) {
        return shape.PitOffset(CircuitShape::kPoints - 30) * side < 0;
    }
    for (int i = point - kBehind; i < point + kBefore; ++i) {
        if (shape.Bend(i) * side < -kSlow) return true;
    }
    return false;
}

void BuildStands(const CircuitShape& shape, CircuitBuildings& buildings) {
    for (const float side : {1.0f, -1.0f}) {
        for (int i = 0; i < CircuitShape::kPoints; ++i) {
            const bool isThere = HasStand(shape, i, side);
            if (isThere) AddStand(shape, i, side, buildings);
            if (isThere != HasStand(shape, i - 1, side)) AddStandEnd(shape, i, side, buildings.walls);
        }
    }
}

void BuildStartGantry(const CircuitShape& shape, const CircuitLook& look, CircuitBuildings& buildings) {
    MeshBuilder& mesh = buildings.walls;
    constexpr float kHeight = 10;
    constexpr int kPlace = 1;
    const Vector2 ahead = shape.Point(kPlace).direction;
    const Color frame = look.isNight ? Color{0.35f, 0.36f, 0.4f, 1} : kDark;
    for (const float side : {-1.0f, 1.0f}) {
        mesh.AddBox(shape.Beside(kPlace, side * 9.2f), ahead, {0.6f, kHeight, 0.6f}, frame);
    }
    mesh.AddBox(shape.Beside(kPlace, 0, kHeight - 1.8f), ahead, {19, 1.8f, 0.8f}, frame);
    mesh.AddBox(shape.Beside(kPlace, 0, kHeight - 1.7f), ahead, {17.5f, 0.25f, 1}, kWhite);
    for (size_t light = 0; light < buildings.startLamps.size(); ++light) {
        const float offset = 1.6f * (2 - static_cast<float>(light));
        mesh.AddBox(shape.Beside(kPlace, offset, kHeight - 1.3f), ahead, {1.2f, 1.1f, 1}, {0.01f, 0.01f, 0.012f, 1});
        buildings.startLamps[light].AddBox(shape.Beside(kPlace, offset, kHeight - 1.15f), ahead, {0.8f, 0.8f, 1.05f},
                                           {0.6f, 0, 0.015f, 1});
    }
}

} // namespace torvane
