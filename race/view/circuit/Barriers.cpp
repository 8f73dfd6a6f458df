#include "race/view/circuit/CircuitParts.h"

namespace torvane {
namespace {

constexpr float kDistance = 20;
constexpr float kNarrowDistance = 13;
constexpr float kPitWallDistance = 9.2f;
constexpr float kHeight = 1.5f;
constexpr float kThickness = 0.5f;
constexpr float kFence = 3.6f;
// Degrees of a bend from which on tyres protect its outside.
constexpr float kCorner = 9;
constexpr Color kGrey{0.3f, 0.31f, 0.33f, 1};

// Points that one board is long, and the boards that stand one below the other in the picture.
constexpr int kBoard = 3;
constexpr int kBoards = 14;
constexpr float kPictureRows = 16;
// How often the picture of the wire goes into a point's length and into the fence's height.
constexpr float kWireAlong = 4;
constexpr float kWireUp = 3;

// From one point to the next, with its face towards the road.
struct Wall {
    const CircuitShape& shape;
    int point;
    float offset;

    bool IsLeft() const { return offset > 0; }
    float Back() const { return offset + (IsLeft() ? kThickness : -kThickness); }
    // As it is seen from the road.
    Vector3 Left(float aside, float height) const { return shape.Beside(IsLeft() ? point : point + 1, aside, height); }
    Vector3 Right(float aside, float height) const { return shape.Beside(IsLeft() ? point + 1 : point, aside, height); }
};

void AddBoard(const Wall& wall, int board, CircuitBuildings& buildings) {
    const int piece = wall.IsLeft() ? wall.point % kBoard : kBoard - 1 - wall.point % kBoard;
    const Vector2 from{static_cast<float>(piece) / kBoard, static_cast<float>(board) / kPictureRows};
    buildings.boards.AddPicture({wall.Left(wall.offset, -0.1f), wall.Left(wall.offset, kHeight),
                                 wall.Right(wall.offset, kHeight), wall.Right(wall.offset, -0.1f)},
                                from, from + Vector2{1.0f / kBoard, 1 / kPictureRows});
    const float back = wall.Back();
    buildings.walls.AddQuad({wall.Left(back, kHeight), wall.Right(back, kHeight), wall.Right(wall.offset, kHeight),
                             wall.Left(wall.offset, kHeight)},
                            kGrey);
    buildings.walls.AddQuad(
        {wall.Right(back, -0.5f), wall.Right(back, kHeight), wall.Left(back, kHeight), wall.Left(back, -0.5f)}, kGrey);
}

// Before the wall, where a car would hit it.
void AddTyres(const Wall& wall, CircuitBuildings& buildings) {
    constexpr float kTall = 1.15f;
    constexpr float kDeep = 1.1f;
    const float front = wall.offset + (wall.IsLeft() ? -kDeep : kDeep);
    const int piece = wall.IsLeft() ? wall.point % kBoard : kBoard - 1 - wall.point % kBoard;
    const Vector2 from{static_cast<float>(piece) / kBoard, kBoards / kPictureRows};
    buildings.boards.AddPicture(
        {wall.Left(front, -0.1f), wall.Left(front, kTall), wall.Right(front, kTall), wall.Right(front, -0.1f)}, from,
        from + Vector2{1.0f / kBoard, 1 / kPictureRows});
    buildings.walls.AddQuad({wall.Left(front, kTall), wall.Left(wall.offset, kTall), wall.Right(wall.offset, kTall),
                             wall.Right(front, kTall)},
                            Color{0.03f, 0.03f, 0.035f, 1});
}

// Its posts give a feeling of speed.
void AddFence(const Wall& wall, CircuitBuildings& buildings) {
    const float back = wall.Back();
    buildings.fence.AddPicture({wall.Left(back, kHeight), wall.Left(back, kHeight + kFence),
                                wall.Right(back, kHeight + kFence), wall.Right(back, kHeight)},
                               {0, 0}, {kWireAlong, kWireUp});
    buildings.walls.AddBox(wall.shape.Beside(wall.point, back, kHeight), wall.shape.Point(wall.point).direction,
                           {0.12f, kFence, 0.12f}, kGrey);
}

// Where the next part of the road is too near, it has no wall of its own: 0.
float WallDistance(const CircuitShape& shape, int point, float side) {
    float distance = kDistance;
    const Vector3 place = shape.Beside(point, side * distance);
    if (shape.DistanceToOtherRoad({place.x, place.z}, point) < kDistance) distance = kNarrowDistance;
    const Vector3 near = shape.Beside(point, side * distance);
    return shape.DistanceToOtherRoad({near.x, near.z}, point) < kNarrowDistance ? 0 : distance;
}

} // namespace

void BuildBarriers(const CircuitShape& shape, Random& random, CircuitBuildings& buildings) {
    for (const float side : {1.0f, -1.0f}) {
        int board = 0;
        for (int i = 0; i < CircuitShape::kPoints; ++i) {
            if (i % kBoard == 0) board = random.Range(0, kBoards);
            const float pits = shape.PitOffset(i) * side;
            if (pits > 4) {
                if (pits >= 14) AddBoard({shape, i, side * kPitWallDistance}, board, buildings);
            } else if (const float distance = WallDistance(shape, i, side); distance > 0) {
                const Wall wall{shape, i, side * distance};
                AddBoard(wall, board, buildings);
                AddFence(wall, buildings);
                if (distance == kDistance && shape.Bend(i) * side < -kCorner) AddTyres(wall, buildings);
            }
        }
    }
}

} // namespace torvane
