#include "race/view/circuit/CircuitParts.h"
#include "race/view/circuit/RoadsidePictures.h"

namespace torvane {
namespace {

constexpr float kDistance = 20;
constexpr float kPitWallDistance = 9.2f;
constexpr float kHeight = 1.5f;
constexpr float kThickness = 0.5f;
// Into the ground, which isn't level.
constexpr float kFoot = -0.1f;
constexpr float kBackFoot = -0.5f;
constexpr Color kGrey{0.3f, 0.31f, 0.33f, 1};
constexpr Color kRubber{0.03f, 0.03f, 0.035f, 1};

void AddWall(const Stretch& stretch, float front, int sponsor, CircuitBuildings& buildings) {
    const float back = front + kThickness;
    AddBoard(stretch, stretch.Between({front, kFoot}, {front, kHeight}), sponsor, buildings.boards);
    buildings.walls.AddQuad(stretch.Between({front, kHeight}, {back, kHeight}), kGrey);
    buildings.walls.AddQuad(stretch.Between({back, kHeight}, {back, kBackFoot}), kGrey);
}

// Before the wall, where a car would hit it.
void AddTyres(const Stretch& stretch, CircuitBuildings& buildings) {
    constexpr float kTall = 1.15f;
    constexpr float kFront = kDistance - 1.1f;
    AddBoard(stretch, stretch.Between({kFront, kFoot}, {kFront, kTall}), kPiledTyres, buildings.boards);
    buildings.walls.AddQuad(stretch.Between({kFront, kTall}, {kDistance, kTall}), kRubber);
}

// On the wall. Its posts give a feeling of speed.
void AddFence(const Stretch& stretch, CircuitBuildings& buildings) {
    constexpr float kTall = 3.6f;
    constexpr float kPost = 0.12f;
    // How often the picture of the wire goes into a point's length and into its height.
    constexpr Vector2 kWire{4, 3};
    const Vector2 foot{kDistance + kThickness, kHeight};
    buildings.fence.AddPicture(stretch.Between(foot, foot + Vector2{0, kTall}), {0, 0}, kWire);
    buildings.walls.AddBox(stretch.At(foot), stretch.Ahead(), {kPost, kTall, kPost}, kGrey);
}

void AddBarrier(const Stretch& stretch, int sponsor, CircuitBuildings& buildings) {
    AddWall(stretch, kDistance, sponsor, buildings);
    AddFence(stretch, buildings);
    if (stretch.IsOutsideOfCorner()) AddTyres(stretch, buildings);
}

} // namespace

void BuildBarriers(const CircuitShape& shape, Random& random, CircuitBuildings& buildings) {
    constexpr int kBoard = 3;
    // From the road's middle to a pit lane that has room for a wall before it.
    constexpr float kSeparateLane = 14;
    for (const float side : {1.0f, -1.0f}) {
        int sponsor = 0;
        for (int i = 0; i < CircuitShape::kPoints; ++i) {
            if (i % kBoard == 0) sponsor = random.Range(0, kSponsors);
            const Stretch stretch{shape, i, side};
            if (!stretch.HasPitLane()) {
                AddBarrier(stretch, sponsor, buildings);
            } else if (shape.PitOffset(i) * side >= kSeparateLane) {
                AddWall(stretch, kPitWallDistance, sponsor, buildings);
            }
        }
    }
}

} // namespace torvane
