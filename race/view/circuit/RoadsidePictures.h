#pragma once
#include "race/view/circuit/MeshBuilder.h"
#include "race/view/circuit/Stretch.h"

namespace torvane {

// The picture of the boards has one sponsor below the other, and piled tyres below them.
constexpr int kSponsors = 14;
constexpr int kPiledTyres = kSponsors;

// A row of that picture goes over three points; this is the part for one of them.
void AddBoard(const Stretch& stretch, const Stretch::Face& face, int row, MeshBuilder& boards);
void AddWholeBoard(const Stretch::Face& face, int row, MeshBuilder& boards);

// Upright people side by side. Neighbouring rows have others.
void AddPeople(const Stretch& stretch, Vector2 place, int row, MeshBuilder& people);

} // namespace torvane
