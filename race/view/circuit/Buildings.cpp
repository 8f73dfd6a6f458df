#include "race/view/circuit/CircuitParts.h"

#include <cmath>

namespace torvane {
namespace {

constexpr Color kConcrete{0.34f, 0.35f, 0.37f, 1};
constexpr Color kDark{0.05f, 0.055f, 0.065f, 1};
constexpr Color kWhite{0.85f, 0.86f, 0.88f, 1};

constexpr int kRows = 9;
constexpr float kRowDepth = 1.5f;
constexpr float kRowHeight = 0.95f;
constexpr float kPerson = 1.75f;

// One point's length of a stand: steps with people, and a roof above.
void AddStand(const CircuitShape& shape, int i, float side, float distance, CircuitBuildings& buildings) {
    const Vector2 ahead = shape.Point(i).direction;
    const float length = Distance(shape.Point(i).position, shape.Point(i + 1).position) + 0.1f;
    MeshBuilder& mesh = buildings.walls;
    for (int row = 0; row < kRows; ++row) {
        const float offset = side * (distance + kRowDepth * (static_cast<float>(row) + 0.5f));
        const float height = 1.2f + kRowHeight * static_cast<float>(row);
        mesh.AddBox(shape.Beside(i, offset, -0.5f), ahead, {kRowDepth, height + 0.5f, length}, kConcrete);
        // A strip of the picture is three points long. Each row begins elsewhere in it.
        const float shift = 0.33f * static_cast<float>(row);
        const float strip = static_cast<float>(row * 3 % 4) / 4;
        const int left = side > 0 ? i : i + 1;
        const int right = side > 0 ? i + 1 : i;
        buildings.people.AddPicture(
            {shape.Beside(left, offset, height), shape.Beside(left, offset, height + kPerson),
             shape.Beside(right, offset, height + kPerson), shape.Beside(right, offset, height)},
            {static_cast<float>(left) / 3 + shift, strip + 0.002f},
            {static_cast<float>(right) / 3 + shift, strip + 0.248f});
    }
    const float back = side * (distance + kRowDepth * kRows);
    const float roof = 1.2f + kRowHeight * kRows + 3.4f;
    mesh.AddBox(shape.Beside(i, back, -0.5f), ahead, {0.5f, roof + 0.5f, length}, kWhite);
    mesh.AddBox(shape.Beside(i, back - side * 6, roof), ahead, {14, 0.4f, length}, kDark);
}

bool HasRoomForStand(const CircuitShape& shape, int i, float side, float distance) {
    if (shape.PitOffset(i) * side > 4) return false;
    const Vector3 back = shape.Beside(i, side * (distance + kRowDepth * kRows + 4));
    return shape.DistanceToOtherRoad({back.x, back.z}, i) > 22;
}

} // namespace

void BuildStands(const CircuitShape& shape, CircuitBuildings& buildings) {
    constexpr float kDistance = 24;
    const auto add = [&](int i, float side) {
        if (HasRoomForStand(shape, i, side, kDistance)) AddStand(shape, i, side, kDistance, buildings);
    };
    const float opposite = shape.PitOffset(CircuitShape::kPoints - 30) > 0 ? -1.0f : 1.0f;
    for (int i = -52; i < 24; ++i) add(i, opposite);
    // Outside of a few corners, where the cars are slow.
    int last = 40;
    for (int i = 80; i < CircuitShape::kPoints - 80; ++i) {
        if (std::abs(shape.Bend(i)) < 24 || i - last < 160) continue;
        last = i;
        const float side = shape.Bend(i) > 0 ? -1.0f : 1.0f;
        for (int point = i - 8; point < i + 10; ++point) add(point, side);
    }
}

void BuildStartGantry(const CircuitShape& shape, const CircuitLook& look, CircuitBuildings& buildings) {
    MeshBuilder& mesh = buildings.walls;
    constexpr float kHeight = 8.5f;
    constexpr int kPlace = 1;
    const Vector2 ahead = shape.Point(kPlace).direction;
    const Color frame = look.isNight ? Color{0.35f, 0.36f, 0.4f, 1} : kDark;
    for (const float side : {-1.0f, 1.0f}) {
        mesh.AddBox(shape.Beside(kPlace, side * 9.2f), ahead, {0.6f, kHeight, 0.6f}, frame);
    }
    mesh.AddBox(shape.Beside(kPlace, 0, kHeight - 1.8f), ahead, {19, 1.8f, 0.8f}, frame);
    mesh.AddBox(shape.Beside(kPlace, 0, kHeight - 1.7f), ahead, {17.5f, 0.25f, 1}, kWhite);
    for (int light = -2; light <= 2; ++light) {
        const float offset = 1.6f * static_cast<float>(light);
        mesh.AddBox(shape.Beside(kPlace, offset, kHeight - 1.3f), ahead, {1.2f, 1.1f, 1}, {0.01f, 0.01f, 0.012f, 1});
        buildings.lamps.AddBox(shape.Beside(kPlace, offset, kHeight - 1.15f), ahead, {0.8f, 0.8f, 1.05f},
                               {0.95f, 0.05f, 0.03f, 1});
    }
}

} // namespace torvane
