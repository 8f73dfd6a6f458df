#include "race/view/circuit/CircuitParts.h"

#include <cmath>

namespace torvane {
namespace {

constexpr Color kWhite{0.85f, 0.86f, 0.88f, 1};
constexpr Color kDark{0.05f, 0.055f, 0.065f, 1};
constexpr Color kOrange{0.85f, 0.27f, 0.03f, 1};

// Behind the fence, and what is to be left free beyond it.
constexpr float kFence = 22;
constexpr float kRoom = 30;
constexpr float kCorner = 9;

bool HasRoom(const CircuitShape& shape, int i, float side) {
    const Vector3 back = shape.Beside(i, side * kRoom);
    return std::abs(shape.PitOffset(i)) < 4 && shape.DistanceToOtherRoad({back.x, back.z}, i) > kFence;
}

// The sea is worth a free view.
bool HasRoomForBank(const CircuitShape& shape, const CircuitLook& look, int i, float side) {
    constexpr float kShore = 170;
    const Vector3 back = shape.Beside(i, side * kRoom);
    return HasRoom(shape, i, side) && DistanceToShore(shape, look, {back.x, back.z}) > kShore;
}

// A grassy bank from which people watch, as long as one point.
void AddBank(const CircuitShape& shape, const CircuitLook& look, int i, float side, MeshBuilder& grass,
             MeshBuilder& people) {
    constexpr float kDepth = 11;
    constexpr float kHeight = 4.2f;
    constexpr float kPerson = 1.75f;
    const int left = side > 0 ? i : i + 1;
    const int right = side > 0 ? i + 1 : i;
    const auto at = [&](int point, float depth, float height) {
        return shape.Beside(point, side * (kFence + depth), height);
    };
    const auto slope = [&](float from, float low, float to, float high) {
        grass.AddQuad({at(left, from, low), at(left, to, high), at(right, to, high), at(right, from, low)},
                      look.ground);
    };
    slope(0, -0.5f, kDepth, kHeight);
    slope(kDepth, kHeight, 2 * kDepth, -0.6f);
    for (int row = 1; row <= 3; ++row) {
        const float share = 0.3f * static_cast<float>(row);
        const float depth = kDepth * share;
        const float height = kHeight * share - 0.2f;
        const float shift = 0.29f * static_cast<float>(row);
        const float strip = static_cast<float>(row) / 4;
        people.AddPicture({at(left, depth, height), at(left, depth, height + kPerson),
                           at(right, depth, height + kPerson), at(right, depth, height)},
                          {static_cast<float>(left) / 3 + shift, strip + 0.002f},
                          {static_cast<float>(right) / 3 + shift, strip + 0.248f});
    }
}

// A hut with marshals in it, and the panel that shows their flags.
void AddPost(const CircuitShape& shape, int i, float side, CircuitBuildings& buildings) {
    const Vector2 ahead = shape.Point(i).direction;
    const auto add = [&](MeshBuilder& mesh, float offset, float height, Vector3 size, Color color) {
        mesh.AddBox(shape.Beside(i, side * offset, height), ahead, size, color);
    };
    add(buildings.walls, kFence + 1.5f, -0.5f, {2.4f, 3.2f, 4}, kOrange);
    add(buildings.walls, kFence + 1.5f, 4.6f, {3.2f, 0.25f, 4.8f}, kWhite);
    add(buildings.walls, kFence + 2.6f, 2.7f, {0.2f, 1.9f, 4}, kDark);
    add(buildings.walls, kFence - 0.5f, 5, {0.3f, 1.7f, 2.5f}, kDark);
    add(buildings.lamps, kFence - 0.6f, 5.15f, {0.3f, 1.4f, 2.2f}, {0.04f, 0.75f, 0.12f, 1});
    const int left = side > 0 ? i : i + 1;
    const int right = side > 0 ? i + 1 : i;
    buildings.people.AddPicture(
        {shape.Beside(left, side * (kFence + 1), 2.5f), shape.Beside(left, side * (kFence + 1), 4.3f),
         shape.Beside(right, side * (kFence + 1), 4.3f), shape.Beside(right, side * (kFence + 1), 2.5f)},
        {0.1f, 0.252f}, {0.3f, 0.498f});
}

// Three boards before a corner count down to it with their stripes.
void AddCountdown(const CircuitShape& shape, int corner, float side, MeshBuilder& mesh) {
    constexpr int kSpacing = 9;
    for (int board = 1; board <= 3; ++board) {
        const int i = corner - kSpacing * board;
        const Vector2 ahead = shape.Point(i).direction;
        const float offset = side * 11;
        mesh.AddBox(shape.Beside(i, offset, -0.4f), ahead, {0.15f, 1.2f, 0.15f}, kDark);
        mesh.AddBox(shape.Beside(i, offset, 0.8f), ahead, {1.9f, 2.1f, 0.12f}, kWhite);
        for (int stripe = 0; stripe < board; ++stripe) {
            mesh.AddBox(shape.Beside(i, offset, 1 + 0.6f * static_cast<float>(stripe)), ahead, {1.6f, 0.36f, 0.2f},
                        {0.6f, 0.03f, 0.02f, 1});
        }
    }
}

// A sponsor's name on a bridge high above the road, to be read from both sides.
void AddBridge(const CircuitShape& shape, int i, int board, CircuitBuildings& buildings) {
    constexpr float kHalfWidth = 23;
    constexpr float kHalfBoard = 8.8f;
    constexpr float kLow = 10;
    constexpr float kTall = 2.2f;
    constexpr float kRows = 16;
    const Vector2 ahead = shape.Point(i).direction;
    const Vector3 along{ahead.x * 0.7f, 0, ahead.y * 0.7f};
    for (const float side : {-1.0f, 1.0f}) {
        buildings.walls.AddBox(shape.Beside(i, side * kHalfWidth, -0.5f), ahead, {1.2f, kLow + kTall + 0.5f, 1.2f},
                               kWhite);
        const Vector3 left = shape.Beside(i, -side * kHalfBoard, kLow) + along * side;
        const Vector3 right = shape.Beside(i, side * kHalfBoard, kLow) + along * side;
        const Vector3 up{0, kTall, 0};
        const auto row = static_cast<float>(board);
        buildings.boards.AddPicture({left, left + up, right + up, right}, {0, row / kRows}, {1, (row + 1) / kRows});
    }
    buildings.walls.AddBox(shape.Beside(i, 0, kLow + 0.2f), ahead, {2 * kHalfWidth, kTall - 0.4f, 1.3f}, kDark);
}

bool IsStraight(const CircuitShape& shape, int i) {
    for (int point = i - 24; point < i + 12; point += 4) {
        if (std::abs(shape.Bend(point)) > 3) return false;
    }
    return true;
}

} // namespace

void BuildRoadside(const CircuitShape& shape, const CircuitLook& look, Random& random, CircuitBuildings& buildings,
                   MeshBuilder& grass) {
    constexpr int kBoards = 14;
    constexpr int kStart = 70;
    int lastCorner = 0;
    int lastBridge = 0;
    for (int i = kStart; i < CircuitShape::kPoints - kStart; ++i) {
        if (i - lastBridge > 190 && IsStraight(shape, i) && HasRoom(shape, i, 1) && HasRoom(shape, i, -1)) {
            lastBridge = i;
            AddBridge(shape, i, random.Range(0, kBoards), buildings);
        }
        const float bend = shape.Bend(i);
        if (std::abs(bend) < kCorner) continue;
        if (i - lastCorner > 45) {
            const float outside = bend > 0 ? -1.0f : 1.0f;
            AddCountdown(shape, i, outside, buildings.walls);
            if (HasRoom(shape, i - 6, -outside)) AddPost(shape, i - 6, -outside, buildings);
        }
        lastCorner = i;
    }
    // People stand together, with room between their groups.
    for (const float side : {1.0f, -1.0f}) {
        for (int i = kStart; i < CircuitShape::kPoints - kStart; ++i) {
            const bool isGroup = std::sin(static_cast<float>(i) * 0.055f + side) > 0.15f;
            if (isGroup && !HasStand(shape, i, side) && HasRoomForBank(shape, look, i, side)) {
                AddBank(shape, look, i, side, grass, buildings.people);
            }
        }
    }
}

} // namespace torvane
