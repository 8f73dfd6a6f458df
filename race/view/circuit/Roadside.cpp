/*
 * Dresses the sides of the lap with countdown boards, marshals' posts, sponsor bridges and grassy
 * banks full of people. BuildRoadside goes along the road for the corners, then for the bridges,
 * then for the banks of each side. A Stretch, which is a point and a side, turns distances from
 * the road's middle into places in the world, so the same offsets serve left and right. Boxes go
 * into walls and lamps, names into boards, people into people, and grass into land. Only the
 * bridges draw from random.
 */
#include "race/view/circuit/CircuitParts.h"
#include "race/view/circuit/RoadsidePictures.h"

#include <cmath>

namespace torvane {
namespace {

// What stands behind the fence, and how far it reaches.
constexpr float kBehindFence = 22;
constexpr float kReach = 30;
// Nothing but the gantry stands around the start.
constexpr int kStart = 70;

// A row of them counts down to a corner with its stripes.
void AddCountdown(const Stretch& corner, MeshBuilder& mesh) {
    // The boards stand 9, 18 and 27 points before the corner and have one, two and three stripes,
    // so a driver meets the one with three first. The earliest corner is at point 70, so the first
    // board is at 43 and no point is negative.
    constexpr int kBoards = 3;
    constexpr int kSpacing = 9;
    constexpr float kDistance = 11;
    constexpr Color kRed{0.6f, 0.03f, 0.02f, 1};
    for (int board = 1; board <= kBoards; ++board) {
        const Stretch place{corner.shape, corner.point - kSpacing * board, corner.side};
        const auto add = [&](float height, Vector3 size, Color color) {
            mesh.AddBox(place.At({kDistance, height}), place.Ahead(), size, color);
        };
        add(-0.4f, {0.15f, 1.2f, 0.15f}, kDarkPaint);
        add(0.8f, {1.9f, 2.1f, 0.12f}, kWhitePaint);
        for (int stripe = 0; stripe < board; ++stripe) {
            // The stripes are thicker than the board, 0.2 against 0.12, so they stand out of its
            // face instead of flickering in the same plane.
            add(1 + 0.6f * static_cast<float>(stripe), {1.6f, 0.36f, 0.2f}, kRed);
        }
    }
}

// A hut with marshals in it, and the panel that shows their flags.
void AddPost(const Stretch& place, CircuitBuildings& buildings) {
    constexpr Color kOrange{0.85f, 0.27f, 0.03f, 1};
    constexpr Color kGreenFlag{0.04f, 0.75f, 0.12f, 1};
    // Offsets count from the fence: a positive x leads away from the road on either side.
    const auto add = [&](MeshBuilder& mesh, Vector2 offset, Vector3 size, Color color) {
        mesh.AddBox(place.At(Vector2{kBehindFence, 0} + offset), place.Ahead(), size, color);
    };
    add(buildings.walls, {1.5f, -0.5f}, {2.4f, 3.2f, 4}, kOrange);
    add(buildings.walls, {1.5f, 4.6f}, {3.2f, 0.25f, 4.8f}, kWhitePaint);
    add(buildings.walls, {2.6f, 2.7f}, {0.2f, 1.9f, 4}, kDarkPaint);
    add(buildings.walls, {-0.5f, 5}, {0.3f, 1.7f, 2.5f}, kDarkPaint);
    // The light is 0.1 nearer to the road than the panel behind it and a little smaller, so a dark
    // frame stays around it.
    add(buildings.lamps, {-0.6f, 5.15f}, {0.3f, 1.4f, 2.2f}, kGreenFlag);
    AddPeople(place, {kBehindFence + 1, 2.5f}, 0, buildings.people);
}

void AddCorners(const CircuitShape& shape, CircuitBuildings& buildings) {
    // Points between two corners that are announced, and from a marshals' post to its corner.
    constexpr int kApart = 45;
    constexpr int kPost = 6;
    int last = 0;
    for (int i = kStart; i < CircuitShape::kPoints - kStart; ++i) {
        if (!shape.IsCorner(i)) continue;
        // `last` moves on at each corner point, announced or not, so the gap counts from the end
        // of the last bend. A corner from 100 to 160 is announced at 100 only; one at 190 is too
        // close to 160, and one at 240 gets its boards again.
        if (i - std::exchange(last, i) <= kApart) continue;
        // A positive bend has its outside on the right, which is side -1. The boards stand there,
        // and the post stands on the inside.
        const float outside = shape.Bend(i) > 0 ? -1.0f : 1.0f;
        AddCountdown({shape, i, outside}, buildings.walls);
        const Stretch inside{shape, i - kPost, -outside};
        if (!inside.HasPitLane()) AddPost(inside, buildings);
    }
}

// A sponsor's name high above the road, to be read from both sides.
void AddBridge(const CircuitShape& shape, int point, int sponsor, CircuitBuildings& buildings) {
    constexpr float kPillar = 23;
    constexpr float kHalfBoard = 8.8f;
    constexpr float kLow = 10;
    constexpr float kTall = 2.2f;
    const Vector2 ahead = shape.Point(point).direction;
    // The beam is lower than the boards, from 10.2 to 12 against 10 to 12.2, so they hide it from
    // both sides.
    buildings.walls.AddBox(shape.Beside(point, 0, kLow + 0.2f), ahead, {2 * kPillar, kTall - 0.4f, 1.3f}, kDarkPaint);
    for (const float side : {-1.0f, 1.0f}) {
        buildings.walls.AddBox(shape.Beside(point, side * kPillar, -0.5f), ahead, {1.2f, kLow + kTall + 0.5f, 1.2f},
                               kWhitePaint);
        // Half of the beam's depth is 0.65, so the boards hang 0.05 in front of it.
        const Vector3 front = Vector3{ahead.x, 0, ahead.y} * (0.7f * side);
        // Left and right are those of whoever faces this board. They change places with the side,
        // or the name would be mirrored on one of them.
        const Vector3 left = shape.Beside(point, -side * kHalfBoard, kLow) + front;
        const Vector3 right = shape.Beside(point, side * kHalfBoard, kLow) + front;
        const Vector3 up{0, kTall, 0};
        AddWholeBoard({left, left + up, right + up, right}, sponsor, buildings.boards);
    }
}

// A bridge is read from far before it.
bool IsOnStraight(const CircuitShape& shape, int point) {
    constexpr int kBefore = 24;
    constexpr int kBehind = 12;
    constexpr float kHardlyBent = 3;
    // It looks at every fourth point only: for a bridge at 100 these are 76, 80 and so on up to
    // 108.
    for (int i = point - kBefore; i < point + kBehind; i += 4) {
        if (std::abs(shape.Bend(i)) > kHardlyBent) return false;
    }
    return true;
}

void AddBridges(const CircuitShape& shape, Random& random, CircuitBuildings& buildings) {
    constexpr int kApart = 190;
    int last = 0;
    for (int i = kStart; i < CircuitShape::kPoints - kStart; ++i) {
        if (i - last <= kApart || !IsOnStraight(shape, i)) continue;
        // The pillars stand on both sides, so a pit lane on either one rules the place out. `last`
        // stays as it was, and the next point is tried.
        if (Stretch{shape, i, 1}.HasPitLane() || Stretch{shape, i, -1}.HasPitLane()) continue;
        last = i;
        AddBridge(shape, i, random.Range(0, kSponsors), buildings);
    }
}

// People stand together on a grassy bank, with room between their groups. The sea is worth a free view.
bool HasBank(const Stretch& stretch, const CircuitLook& look) {
    constexpr float kShore = 170;
    // A wave of about 114 points, of which a little less than half makes a group. The side shifts
    // it by some 36 points, so the groups don't face each other all along the road.
    const bool isGroup = std::sin(static_cast<float>(stretch.point) * 0.055f + stretch.side) > 0.15f;
    if (!isGroup || HasStand(stretch) || stretch.HasPitLane()) return false;
    const Vector3 back = stretch.At({kReach, 0});
    return DistanceToShore(stretch.shape, look, {back.x, back.z}) > kShore;
}

void AddBank(const Stretch& stretch, Color grass, MeshBuilder& land, MeshBuilder& people) {
    // Front and back end below the road's height, so that no gap shows under the bank.
    constexpr Vector2 kFront{kBehindFence, -0.5f};
    constexpr Vector2 kTop{kBehindFence + 11, 4.2f};
    constexpr Vector2 kBack{kBehindFence + 22, -0.6f};
    constexpr int kRows = 3;
    land.AddQuad(stretch.Between(kFront, kTop), grass);
    land.AddQuad(stretch.Between(kTop, kBack), grass);
    for (int row = 1; row <= kRows; ++row) {
        // The rows stand at 0.3, 0.6 and 0.9 of the slope, which puts the first one 25.3 metres
        // from the road's middle and 0.91 high.
        AddPeople(stretch, Lerp(kFront, kTop, 0.3f * static_cast<float>(row)), row, people);
    }
}

} // namespace

void BuildRoadside(const CircuitShape& shape, const CircuitLook& look, Random& random, CircuitBuildings& buildings,
                   MeshBuilder& land) {
    AddCorners(shape, buildings);
    AddBridges(shape, random, buildings);
    for (const float side : {1.0f, -1.0f}) {
        for (int i = kStart; i < CircuitShape::kPoints - kStart; ++i) {
            const Stretch stretch{shape, i, side};
            if (HasBank(stretch, look)) AddBank(stretch, look.ground, land, buildings.people);
        }
    }
}

} // namespace torvane
