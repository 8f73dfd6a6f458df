/*
 * Adds the spectators' stands and the start gantry to the mesh groups of CircuitBuildings.
 * BuildStands goes around the circuit once for each side, asks HasStand at each point, and adds a
 * section of steps and roof where the answer is yes and a closing wall where the answer changes.
 * All sections share one cross-section, given as distance from the road and height, so neighbours
 * meet without gaps. The gantry's lamps go into meshes of their own, because each is switched by
 * itself.
 */
#include "race/view/circuit/CircuitParts.h"
#include "race/view/circuit/RoadsidePictures.h"

namespace torvane {
namespace {

constexpr Color kConcrete{0.34f, 0.35f, 0.37f, 1};
constexpr Color kShade{0.16f, 0.17f, 0.19f, 1};

// A stand's section: steps, a wall behind them, and a roof over most of them.
constexpr int kRows = 9;
constexpr float kRowDepth = 1.5f;
constexpr float kRowHeight = 0.95f;
constexpr float kFront = 24;
constexpr float kLowest = 1.2f;
// As low as the base of the land, so that no gap shows below the stand.
constexpr float kFoot = -0.5f;
// Wall and roof follow from the rows: 24 + 1.5 * 9 puts the wall at 37.5 and the back at 38.5, and
// the roof is 1.2 + 0.95 * 9 + 3.4 = 13.15 high. Its edge at 24.5 stays just behind the first
// step.
constexpr float kWall = kFront + kRowDepth * kRows;
constexpr float kBack = kWall + 1;
constexpr float kRoof = kLowest + kRowHeight * kRows + 3.4f;
constexpr float kRoofEdge = kWall - 13;

void AddSteps(const Stretch& stretch, CircuitBuildings& buildings) {
    // The first front reaches from the foot up to 1.2; each later one starts at the step before it
    // and is 0.95 high.
    float below = kFoot;
    for (int row = 0; row < kRows; ++row) {
        const float front = kFront + kRowDepth * static_cast<float>(row);
        const float height = kLowest + kRowHeight * static_cast<float>(row);
        buildings.walls.AddQuad(stretch.Between({front, below}, {front, height}), kConcrete);
        buildings.walls.AddQuad(stretch.Between({front, height}, {front + kRowDepth, height}), kConcrete);
        AddPeople(stretch, {front + kRowDepth / 2, height}, row, buildings.people);
        below = height;
    }
}

// With a sponsor's name along its edge.
void AddRoof(const Stretch& stretch, CircuitBuildings& buildings) {
    constexpr float kThickness = 0.4f;
    constexpr int kSponsorPoints = 12;
    MeshBuilder& mesh = buildings.walls;
    // The order of the two ends decides which way a quad faces: this wall goes upwards and looks
    // at the road, the next goes downwards and looks away from it.
    mesh.AddQuad(stretch.Between({kWall, 0}, {kWall, kRoof}), kWhitePaint);
    mesh.AddQuad(stretch.Between({kBack, kRoof}, {kBack, kFoot}), kWhitePaint);
    mesh.AddQuad(stretch.Between({kRoofEdge, kRoof + kThickness}, {kBack, kRoof + kThickness}), kWhitePaint);
    mesh.AddQuad(stretch.Between({kBack, kRoof}, {kRoofEdge, kRoof}), kShade);
    // Twelve points in a row share a sponsor: 24 to 35 all give 2 before the remainder is taken.
    AddBoard(stretch, stretch.Between({kRoofEdge, kRoof - 0.6f}, {kRoofEdge, kRoof + 1.1f}),
             stretch.point / kSponsorPoints % kSponsors, buildings.boards);
}

// Seen from both sides, where the stand begins or ends.
void AddEnd(const Stretch& stretch, MeshBuilder& mesh) {
    const Vector3 front = stretch.At({kFront, kFoot});
    const Vector3 step = stretch.At({kFront, kLowest});
    const Vector3 top = stretch.At({kBack, kRoof});
    const Vector3 foot = stretch.At({kBack, kFoot});
    // The upper edge runs straight from the first step to the back of the roof; it does not follow
    // the steps.
    mesh.AddQuad({front, step, top, foot}, kConcrete);
    mesh.AddQuad({foot, top, step, front}, kConcrete);
}

} // namespace

// Opposite the pits, and outside of corners where the cars are slow.
bool HasStand(const Stretch& stretch) {
    constexpr int kAfterStart = 24;
    constexpr int kBeforeStart = 52;
    constexpr int kAmongBoxes = CircuitShape::kPoints - 30;
    constexpr int kBefore = 10;
    constexpr int kBehind = 9;
    constexpr float kSlow = 24;
    const auto& [shape, point, side] = stretch;
    if (stretch.HasPitLane()) return false;
    if (point < kAfterStart || point >= CircuitShape::kPoints - kBeforeStart) {
        // Offsets to the left are positive, so the product is below 0 on the side across from the
        // boxes.
        return shape.PitOffset(kAmongBoxes) * side < 0;
    }
    // A stand starts before its corner and lasts beyond it. Left bends are positive: one of 30
    // degrees gives -30 for the right side, which gets the stand, and 30 for the left, which does
    // not.
    for (int i = point - kBehind; i < point + kBefore; ++i) {
        if (shape.Bend(i) * side < -kSlow) return true;
    }
    return false;
}

void BuildStands(const CircuitShape& shape, CircuitBuildings& buildings) {
    for (const float side : {1.0f, -1.0f}) {
        // The circuit is closed, so the first point is compared with the last. A stand that runs
        // across the start gets no walls in its middle.
        bool isBefore = HasStand({shape, CircuitShape::kPoints - 1, side});
        for (int i = 0; i < CircuitShape::kPoints; ++i) {
            const Stretch stretch{shape, i, side};
            const bool isThere = HasStand(stretch);
            if (isThere) {
                AddSteps(stretch, buildings);
                AddRoof(stretch, buildings);
            }
            // The wall stands at the point where the answer changes: a stand on points 60 to 70 is
            // closed at 60 and at 71.
            if (isThere != std::exchange(isBefore, isThere)) AddEnd(stretch, buildings.walls);
        }
    }
}

void BuildStartGantry(const CircuitShape& shape, const CircuitLook& look, CircuitBuildings& buildings) {
    constexpr int kPlace = 1;
    constexpr float kHeight = 10;
    constexpr float kBeam = 1.8f;
    constexpr float kLampSpacing = 1.6f;
    const Vector2 ahead = shape.Point(kPlace).direction;
    const Color frame = look.isNight ? Color{0.35f, 0.36f, 0.4f, 1} : kDarkPaint;
    const auto add = [&](MeshBuilder& mesh, float offset, float height, Vector3 size, Color color) {
        mesh.AddBox(shape.Beside(kPlace, offset, height), ahead, size, color);
    };
    for (const float side : {-1.0f, 1.0f}) add(buildings.walls, side * 9.2f, 0, {0.6f, kHeight, 0.6f}, frame);
    add(buildings.walls, 0, kHeight - kBeam, {19, kBeam, 0.8f}, frame);
    add(buildings.walls, 0, kHeight - 1.7f, {17.5f, 0.25f, 1}, kWhitePaint);
    for (size_t light = 0; light < buildings.startLamps.size(); ++light) {
        // From 3.2 on the left to -3.2 on the right. The 2 is the middle index of five lamps and
        // has to change with their number.
        const float offset = kLampSpacing * (2 - static_cast<float>(light));
        add(buildings.walls, offset, kHeight - 1.3f, {1.2f, 1.1f, 1}, {0.01f, 0.01f, 0.012f, 1});
        // A little deeper than its dark box, 1.05 against 1, so that the red is not hidden inside.
        add(buildings.startLamps[light], offset, kHeight - 1.15f, {0.8f, 0.8f, 1.05f}, {0.6f, 0, 0.015f, 1});
    }
}

} // namespace torvane
