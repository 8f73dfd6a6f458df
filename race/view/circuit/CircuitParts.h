#pragma once
#include "engine/base/Random.h"
#include "race/view/circuit/CircuitLook.h"
#include "race/view/circuit/CircuitShape.h"
#include "race/view/circuit/MeshBuilder.h"
#include "race/view/circuit/Stretch.h"

namespace torvane {

// Paints that many parts have.
constexpr Color kWhitePaint{0.85f, 0.86f, 0.88f, 1};
constexpr Color kDarkPaint{0.05f, 0.055f, 0.065f, 1};

// What a circuit is built of. Each part fills meshes of its own, so that cameras leave out what they don't see.

// The road with its lines and edges, the pit lane and the start line.
void BuildRoad(const CircuitShape& shape, const CircuitLook& look, MeshBuilder& road, MeshBuilder& land);
// Kerbs in corners, room to run off outside of them, and a verge.
void BuildRoadEdge(const Stretch& stretch, const CircuitLook& look, MeshBuilder& road, MeshBuilder& land);
void BuildGrid(const CircuitDataVO& data, MeshBuilder& mesh);

// All that people have put up beside the road, by how it is drawn.
struct CircuitBuildings {
    MeshBuilder walls;
    // Painted, so that they shine.
    MeshBuilder floors;
    // Lamps, screens and lit windows, as bright as they are in any light.
    MeshBuilder lamps;
    // Above the grid, from left to right; each is lit by itself.
    std::array<MeshBuilder, 5> startLamps;
    // With a picture: the sponsors' boards, wire, and rows of spectators.
    MeshBuilder boards;
    MeshBuilder fence;
    MeshBuilder people;
};
// Walls with the sponsors' boards along the road and the pit lane, and a fence above them.
void BuildBarriers(const CircuitShape& shape, Random& random, CircuitBuildings& buildings);
// The boxes of all teams with the floor above them.
void BuildPits(const PitLane& pits, const CircuitLook& look, CircuitBuildings& buildings);
// Stands with people opposite the pits and outside of slow corners.
void BuildStands(const CircuitShape& shape, CircuitBuildings& buildings);
bool HasStand(const Stretch& stretch);
// Banks with people, marshals' posts, boards before corners, and bridges.
void BuildRoadside(const CircuitShape& shape, const CircuitLook& look, Random& random, CircuitBuildings& buildings,
                   MeshBuilder& grass);
void BuildStartGantry(const CircuitShape& shape, const CircuitLook& look, CircuitBuildings& buildings);

// Floodlights along the road; returns where they dazzle.
std::vector<Vector3> BuildMasts(const CircuitShape& shape, CircuitBuildings& buildings);
// How much brighter than asphalt by day the road below them looks.
float MastLight(int point, float offset);

// The towers of a city around the circuit, and the lights in their windows.
void BuildSkyline(const CircuitShape& shape, const CircuitLook& look, Random& random, MeshBuilder& walls,
                  MeshBuilder& lights);

// The height of the land: the road lies on a plain with hills around it.
float LandHeight(const CircuitShape& shape, const CircuitLook& look, Vector2 ground);
// Metres from there to the sea; below 0 in it.
float DistanceToShore(const CircuitShape& shape, const CircuitLook& look, Vector2 ground);
// In woods, neither on the shore nor among the peaks.
bool HasTrees(const CircuitShape& shape, const CircuitLook& look, Vector2 ground);
void BuildLand(const CircuitShape& shape, const CircuitLook& look, MeshBuilder& mesh);
// Ridges all around, where the land ends.
void BuildHorizon(const CircuitShape& shape, const CircuitLook& look, float scale, MeshBuilder& mesh);
void BuildSea(const CircuitShape& shape, const CircuitLook& look, Random& random, MeshBuilder& water,
              MeshBuilder& boats);
// In cells of the land.
std::vector<MeshBuilder> BuildTrees(const CircuitShape& shape, const CircuitLook& look, Random& random);

} // namespace torvane
