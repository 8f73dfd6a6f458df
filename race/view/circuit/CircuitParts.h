#pragma once
#include "engine/base/Random.h"
#include "race/view/circuit/CircuitLook.h"
#include "race/view/circuit/CircuitShape.h"
#include "race/view/circuit/MeshBuilder.h"

namespace torvane {

// What a circuit is built of. Each part fills meshes of its own, so that cameras leave out what they don't see.

// The road with its lines, kerbs, run-offs, the pit lane and the start line, and the grass beside it.
void BuildRoad(const CircuitShape& shape, const CircuitLook& look, MeshBuilder& road, MeshBuilder& verges);
void BuildGrid(const CircuitDataVO& data, MeshBuilder& mesh);
// Walls and rails along the road.
void BuildBarriers(const CircuitShape& shape, const CircuitLook& look, Random& random, MeshBuilder& mesh);
// The pits' building over the boxes of all teams, with the wall beside the road.
void BuildPits(const CircuitShape& shape, const PitLane& pits, const CircuitLook& look, MeshBuilder& mesh);
// Stands opposite the pits and outside of slow corners; returns the people on them, some rows of seats each.
std::vector<Mesh> BuildStands(const CircuitShape& shape, Random& random, MeshBuilder& mesh);
void BuildStartGantry(const CircuitShape& shape, const CircuitLook& look, MeshBuilder& mesh);

// The towers of a city around the circuit, and the lights in their windows.
void BuildSkyline(const CircuitShape& shape, const CircuitLook& look, Random& random, MeshBuilder& walls,
                  MeshBuilder& lights);

// The height of the land: the road lies on a plain with hills around it.
float LandHeight(const CircuitShape& shape, const CircuitLook& look, Vector2 ground);
void BuildLand(const CircuitShape& shape, const CircuitLook& look, MeshBuilder& mesh);
// In cells of the land.
std::vector<Mesh> BuildTrees(const CircuitShape& shape, const CircuitLook& look, Random& random);

} // namespace torvane
