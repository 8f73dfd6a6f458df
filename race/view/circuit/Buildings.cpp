#include "race/view/circuit/CircuitParts.h"

#include <cmath>
#include <map>

namespace torvane {
namespace {

constexpr Color kConcrete{0.55f, 0.56f, 0.58f, 1};
constexpr Color kDark{0.05f, 0.055f, 0.065f, 1};
constexpr Color kWhite{0.85f, 0.86f, 0.88f, 1};
constexpr Color kAccent{0.62f, 0.8f, 0.08f, 1};

// Of the boxes: how far the front stands from the lane, and what lies behind it.
constexpr float kFront = 3;
constexpr float kDepth = 14;
constexpr float kBoxHeight = 5;
constexpr float kSpacing = 32;

Vector3 OnGround(Vector2 ground, float height = 0) { return {ground.x, height, ground.y}; }

} // namespace

void BuildPits(const CircuitShape& shape, const PitLane& pits, const CircuitLook& look, MeshBuilder& mesh) {
    const Color glass = look.isNight ? Color{1, 0.86f, 0.55f, 1} : Color{0.1f, 0.16f, 0.2f, 1};
    for (const PitGarage& garage : pits.garages) {
        const Vector2 stop = garage.stopPoint.position;
        const Vector2 ahead{std::sin(garage.stopPoint.angle), std::cos(garage.stopPoint.angle)};
        // Away from the road: from the lane to where the car stops.
        Vector2 aside = Normalized(stop - garage.wait.position);
        aside = LeftOf(ahead) * (Dot(aside, LeftOf(ahead)) > 0 ? 1.0f : -1.0f);
        const Vector2 middle = stop + aside * (kDepth / 2 - 2 + kFront / 2);
        mesh.AddBox(OnGround(middle + aside * (kDepth / 2)), ahead, {0.6f, kBoxHeight, kSpacing}, kConcrete);
        for (const float end : {-1.0f, 1.0f}) {
            mesh.AddBox(OnGround(middle + ahead * (end * kSpacing / 2) + aside * 1.5f), ahead,
                        {kDepth - 3, kBoxHeight, 0.5f}, kWhite);
        }
        // Level surfaces between two distances from the middle; ceilings are seen from below.
        const Vector2 along = (Dot(aside, LeftOf(ahead)) > 0 ? -ahead : ahead) * (kSpacing / 2);
        const auto surface = [&](float from, float to, float height, bool isCeiling, Color color) {
            const Vector2 near = middle + aside * from;
            const Vector2 far = middle + aside * to;
            const Vector2 turn = isCeiling ? -along : along;
            mesh.AddQuad({OnGround(near - turn, height), OnGround(near + turn, height), OnGround(far + turn, height),
                          OnGround(far - turn, height)},
                         color);
        };
        surface(-7, 7, 0.02f, false, {0.33f, 0.34f, 0.36f, 1});
        surface(-kDepth / 2, kDepth / 2, kBoxHeight, true, {0.7f, 0.72f, 0.75f, 1});
        // Upper floor: a slab, a band of windows, a roof that reaches out.
        mesh.AddBox(OnGround(middle, kBoxHeight), ahead, {kDepth, 0.7f, kSpacing}, kWhite);
        mesh.AddBox(OnGround(middle, kBoxHeight + 0.7f), ahead, {kDepth - 1, 3.2f, kSpacing}, glass);
        mesh.AddBox(OnGround(middle - aside * 1.0f, kBoxHeight + 3.9f), ahead, {kDepth + 3, 0.6f, kSpacing}, kDark);
        mesh.AddBox(OnGround(middle - aside * (kDepth / 2 + 0.1f), kBoxHeight + 0.1f), ahead, {0.3f, 0.5f, kSpacing},
                    kAccent);
    }
    // The pit wall.
    for (int i = 0; i < CircuitShape::kPoints; ++i) {
        const float offset = shape.PitOffset(i);
        if (!shape.HasPits(i) || std::abs(offset) < 14) continue;
        const float side = offset > 0 ? 1.0f : -1.0f;
        const Vector3 place = shape.Beside(i, side * 9.4f);
        mesh.AddBox(place, shape.Point(i).direction, {0.5f, 1.6f, 4.8f}, i / 3 % 2 == 0 ? kWhite : kAccent);
    }
}

namespace {

constexpr int kRows = 9;
constexpr float kRowDepth = 1.5f;
constexpr float kRowHeight = 0.95f;

constexpr std::array<Color, 8> kShirts{{{0.8f, 0.8f, 0.82f, 1},
                                        {0.12f, 0.2f, 0.5f, 1},
                                        {0.75f, 0.1f, 0.1f, 1},
                                        {0.9f, 0.75f, 0.15f, 1},
                                        {0.08f, 0.09f, 0.1f, 1},
                                        {0.15f, 0.45f, 0.25f, 1},
                                        {0.85f, 0.45f, 0.12f, 1},
                                        {0.35f, 0.55f, 0.75f, 1}}};

// One point's length of a stand: steps with people, and a roof above.
void AddStand(const CircuitShape& shape, int i, float side, float distance, Random& random, MeshBuilder& mesh,
              MeshBuilder& people) {
    const Vector2 ahead = shape.Point(i).direction;
    const float length = Distance(shape.Point(i).position, shape.Point(i + 1).position) + 0.1f;
    for (int row = 0; row < kRows; ++row) {
        const float offset = side * (distance + kRowDepth * (static_cast<float>(row) + 0.5f));
        const float height = 1.2f + kRowHeight * static_cast<float>(row);
        mesh.AddBox(shape.Beside(i, offset, -0.5f), ahead, {kRowDepth, height + 0.5f, length}, kConcrete);
        for (float place = 0.6f; place < length; place += 1.15f) {
            if (random.Value() < 0.25f) continue;
            const Color shirt = kShirts[static_cast<size_t>(random.Range(0, static_cast<int32_t>(kShirts.size())))];
            const Vector3 seat = shape.Beside(i, offset, height) + Vector3{ahead.x, 0, ahead.y} * (place - length / 2);
            people.AddBox(seat, ahead, {0.45f, 0.85f, 0.6f}, shirt);
            people.AddBox(seat + Vector3{0, 0.85f, 0}, ahead, {0.32f, 0.34f, 0.32f}, {0.6f, 0.42f, 0.32f, 1});
        }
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

std::vector<Mesh> BuildStands(const CircuitShape& shape, Random& random, MeshBuilder& mesh) {
    constexpr float kDistance = 24;
    constexpr int kBlock = 20;
    std::map<int, MeshBuilder> blocks;
    const auto add = [&](int i, float side) {
        if (!HasRoomForStand(shape, i, side, kDistance)) return;
        AddStand(shape, i, side, kDistance, random, mesh, blocks[(i + CircuitShape::kPoints) / kBlock]);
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
    std::vector<Mesh> people;
    for (auto& [_, block] : blocks) people.push_back(block.Take());
    return people;
}

void BuildStartGantry(const CircuitShape& shape, const CircuitLook& look, MeshBuilder& mesh) {
    constexpr float kHeight = 8.5f;
    constexpr int kPlace = 1;
    const Vector2 ahead = shape.Point(kPlace).direction;
    const Color frame = look.isNight ? Color{0.35f, 0.36f, 0.4f, 1} : kDark;
    for (const float side : {-1.0f, 1.0f}) {
        mesh.AddBox(shape.Beside(kPlace, side * 9.2f), ahead, {0.6f, kHeight, 0.6f}, frame);
    }
    mesh.AddBox(shape.Beside(kPlace, 0, kHeight - 1.8f), ahead, {19, 1.8f, 0.8f}, frame);
    mesh.AddBox(shape.Beside(kPlace, 0, kHeight - 1.7f), ahead, {17.5f, 0.25f, 1}, kAccent);
    for (int light = -2; light <= 2; ++light) {
        mesh.AddBox(shape.Beside(kPlace, static_cast<float>(light) * 1.6f, kHeight - 1.1f), ahead, {0.8f, 0.8f, 1},
                    {0.3f, 0.03f, 0.03f, 1});
    }
}

} // namespace torvane
