/*
 * Puts pieces of wide pictures on faces beside the road: sponsors' boards and rows of people. The
 * row chooses the height in the picture, and the stretch's point the part across it, so
 * neighbouring stretches join without a seam and nothing is remembered between calls.
 */
#include "race/view/circuit/RoadsidePictures.h"

namespace torvane {
namespace {

constexpr int kPoints = 3;
// Sponsors fill rows 0 to 13 and the piled tyres row 14.
constexpr float kBoardRows = 16;

void AddPart(const Stretch::Face& face, float from, float to, int row, MeshBuilder& boards) {
    const auto top = static_cast<float>(row);
    boards.AddPicture(face, {from, top / kBoardRows}, {to, (top + 1) / kBoardRows});
}

} // namespace

void AddBoard(const Stretch& stretch, const Stretch::Face& face, int row, MeshBuilder& boards) {
    // A lap's last point is left over. It has the board's colour, but no piece of its words.
    constexpr float kPlain = 0.05f;
    if (stretch.point == CircuitShape::kPoints - 1) return AddPart(face, 0, kPlain, row, boards);
    const int place = stretch.point % kPoints;
    // On the right of the road a face begins at its later point, so the thirds are counted
    // backwards: point 3 gets the last third there, but the first one on the left.
    const auto part = static_cast<float>(stretch.side > 0 ? place : kPoints - 1 - place);
    AddPart(face, part / kPoints, (part + 1) / kPoints, row, boards);
}

void AddWholeBoard(const Stretch::Face& face, int row, MeshBuilder& boards) { AddPart(face, 0, 1, row, boards); }

void AddPeople(const Stretch& stretch, Vector2 place, int row, MeshBuilder& people) {
    constexpr float kTall = 1.75f;
    constexpr int kStrips = 4;
    // Nothing of the strips above and below.
    constexpr float kEdge = 0.002f;
    // Rows 0 to 3 get strips 0, 3, 2 and 1.
    const auto strip = static_cast<float>(row * 3 % kStrips);
    // This grows far beyond 1, to 100 at point 300, so the picture has to repeat itself sideways.
    const float from = static_cast<float>(stretch.point) / kPoints + 0.33f * static_cast<float>(row);
    people.AddPicture(stretch.Between(place, place + Vector2{0, kTall}), {from, strip / kStrips + kEdge},
                      {from + 1.0f / kPoints, (strip + 1) / kStrips - kEdge});
}

} // namespace torvane
