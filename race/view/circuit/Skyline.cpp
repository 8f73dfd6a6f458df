/*
 * Scatters towers around the circuit and dresses their fronts: bands of glass by day, lit rooms
 * and coloured crowns by night. BuildSkyline draws a place, drops it if it is too near the road,
 * too far from it or close to the sea, and builds a box on the rest. AddFronts then picks the
 * sides that can be seen, and AddFront fills them with panes. One Random serves all of it, and the
 * rooms draw from it only at night, so the same circuit has other towers by night than by day.
 */
#include "race/view/circuit/CircuitParts.h"

#include <cmath>

namespace torvane {
namespace {

constexpr std::array<Color, 4> kWalls{
    {{0.5f, 0.51f, 0.53f, 1}, {0.56f, 0.5f, 0.42f, 1}, {0.24f, 0.33f, 0.4f, 1}, {0.16f, 0.17f, 0.2f, 1}}};
constexpr Color kGlass{0.07f, 0.12f, 0.16f, 1};
constexpr Color kNight{0.045f, 0.055f, 0.085f, 1};
constexpr std::array<Color, 3> kLamps{{{1, 0.78f, 0.45f, 1}, {0.95f, 0.9f, 0.78f, 1}, {0.6f, 0.78f, 1, 1}}};
// Bands of light around the tops of some towers.
constexpr std::array<Color, 4> kCrowns{
    {{0.1f, 0.75f, 1, 1}, {1, 0.12f, 0.5f, 1}, {1, 0.55f, 0.12f, 1}, {0.8f, 0.9f, 1, 1}}};
constexpr float kFloor = 5.5f;

struct Tower {
    Vector3 bottom;
    Vector2 ahead;
    Vector3 size;
    // Beyond the last colour for none.
    size_t crown = 0;
};

// A part of a front, from 0 to 1 across, and in metres up.
void AddPane(const Tower& tower, Vector2 out, float depth, float width, Vector2 across, Vector2 up, Color color,
             MeshBuilder& mesh) {
    const Vector2 aside = LeftOf(out) * width;
    // The pane hangs 0.3 metres in front of the wall, or the two would flicker in the same plane.
    const Vector3 front = tower.bottom + Vector3{out.x, 0, out.y} * (depth / 2 + 0.3f);
    const auto corner = [&](float place, float height) {
        return front + Vector3{aside.x, 0, aside.y} * (place - 0.5f) + Vector3{0, height, 0};
    };
    mesh.AddQuad({corner(across.x, up.x), corner(across.x, up.y), corner(across.y, up.y), corner(across.y, up.x)},
                 color);
}

// Bands of glass by day; at night some rooms have their lights on.
void AddFront(const Tower& tower, Vector2 out, float depth, float width, bool isNight, Random& random,
              MeshBuilder& walls, MeshBuilder& lights) {
    if (isNight && tower.crown < kCrowns.size()) {
        AddPane(tower, out, depth, width, {0, 1}, {tower.size.y - 2.4f, tower.size.y - 0.6f}, kCrowns[tower.crown],
                lights);
    }
    // A front 25 metres wide has 6 rooms.
    const int rooms = std::max(2, static_cast<int>(width / 3.6f));
    // A floor needs its whole 5.5 metres below the top. A tower of 16 metres gets floors at 4 and
    // 9.5, but none at 15. This also keeps the lit rooms below the crown.
    for (float floor = 4; floor + kFloor < tower.size.y; floor += kFloor) {
        if (!isNight) {
            AddPane(tower, out, depth, width, {0.06f, 0.94f}, {floor, floor + 3.4f}, kGlass, walls);
            continue;
        }
        for (int room = 0; room < rooms; ++room) {
            // About a third of the rooms are lit.
            if (random.Value() > 0.36f) continue;
            // A light takes the middle 0.6 of its room: the first of 5 rooms shines from 0.04 to
            // 0.16 of the front.
            const float place = (static_cast<float>(room) + 0.2f) / static_cast<float>(rooms);
            const Color lamp = random.Pick(kLamps);
            AddPane(tower, out, depth, width, {place, place + 0.6f / static_cast<float>(rooms)}, {floor, floor + 2.4f},
                    lamp, lights);
        }
    }
}

// Nobody sees those that look away from the circuit. A tower without a way inwards has road all around.
void AddFronts(const Tower& tower, Vector2 inwards, bool isNight, Random& random, MeshBuilder& walls,
               MeshBuilder& lights) {
    const auto add = [&](Vector2 out, float depth, float width) {
        // Without a way inwards the product is 0 for all four sides, so none is left out.
        if (Dot(inwards, out) >= 0) AddFront(tower, out, depth, width, isNight, random, walls, lights);
    };
    for (const float side : {1.0f, -1.0f}) {
        // Depth and width change places between the two pairs of fronts: the depth is the tower's
        // size along the way the front looks.
        add(tower.ahead * side, tower.size.z, tower.size.x);
        add(LeftOf(tower.ahead) * side, tower.size.x, tower.size.z);
    }
}

// A rectangle around the lap's middle, not the road's true outline.
bool IsWithinLap(const CircuitShape& shape, Vector2 ground) {
    const Vector2 way = ground - shape.Middle();
    return std::abs(way.x) < shape.Reach({1, 0}) && std::abs(way.y) < shape.Reach({0, 1});
}

} // namespace

void BuildSkyline(const CircuitShape& shape, const CircuitLook& look, Random& random, MeshBuilder& walls,
                  MeshBuilder& lights) {
    constexpr float kNearest = 70;
    // What stands nearer leaves the view of the towers free.
    constexpr float kLow = 190;
    constexpr float kReach = 620;
    constexpr float kShore = 60;
    constexpr float kMostTowers = 640;
    const Vector2 low = shape.Low() - Vector2{kReach, kReach};
    const Vector2 high = shape.High() + Vector2{kReach, kReach};
    const Vector2 middle = (low + high) / 2;
    const float downtown = random.Range(0.0f, 360.0f) * kDegrees;
    // These are tries, not towers: each place that is refused below uses one up.
    for (int i = 0; i < static_cast<int>(look.skyline * kMostTowers); ++i) {
        const Vector2 ground{random.Range(low.x, high.x), random.Range(low.y, high.y)};
        const float distance = shape.DistanceToRoad(ground);
        if (distance < kNearest || distance > kReach || DistanceToShore(shape, look, ground) < kShore) continue;
        const Vector2 inwards = Normalized(middle - ground);
        // 1 for a tower that stands from the middle towards downtown, 0 for one on the opposite
        // side, 0.5 for one at a right angle to it.
        const float closeness = 0.5f - 0.5f * Dot(inwards, {std::sin(downtown), std::cos(downtown)});
        // Squaring keeps the high ones together: the tallest has 146 metres downtown, about 48 at
        // a right angle to it and 16 on the opposite side.
        const float height =
            distance < kLow ? random.Range(10.0f, 26.0f) : 16 + 130 * closeness * closeness * random.Range(0.35f, 1.0f);
        const float turn = random.Range(0.0f, 90.0f) * kDegrees;
        // The bottom is 2 metres under the land, so no edge hangs free on a slope. The height
        // counts from there.
        const Tower tower{{ground.x, LandHeight(shape, look, ground) - 2, ground.y},
                          {std::sin(turn), std::cos(turn)},
                          {random.Range(18.0f, 38.0f), height, random.Range(18.0f, 38.0f)},
                          static_cast<size_t>(random.Range(0, 2 * static_cast<int32_t>(kCrowns.size())))};
        const Color wall = random.Pick(kWalls);
        walls.AddBox(tower.bottom, tower.ahead, tower.size, look.isNight ? kNight : wall);
        AddFronts(tower, IsWithinLap(shape, ground) ? Vector2{} : inwards, look.isNight, random, walls, lights);
    }
}

} // namespace torvane
