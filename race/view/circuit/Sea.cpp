/*
 * Lays one sheet of water beyond the shore and puts 26 boats on it, yachts and sailing boats in
 * turn. All places are measured from the lap's middle along the way out to the sea. A look with a
 * negative sea gets neither water nor boats, and draws nothing from random.
 */
#include "race/view/circuit/CircuitParts.h"

#include <cmath>

namespace torvane {
namespace {

constexpr float kLevel = -1.6f;
constexpr Color kWater{0.015f, 0.075f, 0.1f, 1};
constexpr Color kGlass{0.08f, 0.12f, 0.16f, 1};

void AddYacht(Vector3 place, Vector2 ahead, MeshBuilder& mesh) {
    mesh.AddBox(place, ahead, {4.5f, 2, 15}, kWhitePaint);
    mesh.AddBox(place + Vector3{0, 2, 0}, ahead, {3.4f, 2, 7}, kGlass);
    mesh.AddBox(place + Vector3{0, 4, 0}, ahead, {3.8f, 0.4f, 8}, kWhitePaint);
}

void AddSailingBoat(Vector3 place, Vector2 ahead, MeshBuilder& mesh) {
    mesh.AddBox(place, ahead, {3.5f, 2, 14}, kWhitePaint);
    const Vector3 boom = place + Vector3{0, 3, 0};
    const Vector3 along{ahead.x * 6.5f, 0, ahead.y * 6.5f};
    const Vector3 top = place + Vector3{0, 21, 0};
    mesh.AddTriangle({boom - along, top, boom + along}, {kWhitePaint, kWhitePaint, kWhitePaint});
    // The same sail with its corners the other way round, so that it is seen from both sides.
    mesh.AddTriangle({boom + along, top, boom - along}, {kWhitePaint, kWhitePaint, kWhitePaint});
}

} // namespace

void BuildSea(const CircuitShape& shape, const CircuitLook& look, Random& random, MeshBuilder& water,
              MeshBuilder& boats) {
    constexpr float kReach = 3200;
    constexpr int kBoats = 26;
    if (look.sea < 0) return;
    const Vector2 out = CircuitLook::Towards(look.sea);
    const Vector2 middle = shape.Middle();
    const float shore = DistanceToShore(shape, look, middle);
    // The sheet is placed by its centre. With the shore at 500 metres it reaches from 400 to 3600;
    // the 100 metres on the land's side keep a gap from opening at the shore.
    const Vector2 center = middle + out * (shore - 100 + kReach / 2);
    water.AddFloor({center.x, kLevel, center.y}, out, {2 * kReach, kReach}, kWater);
    for (int i = 0; i < kBoats; ++i) {
        // Boats lie at least 60 metres beyond the shore, so none touches the land.
        const Vector2 ground =
            middle + out * (shore + random.Range(60.0f, 420.0f)) + LeftOf(out) * random.Range(-900.0f, 900.0f);
        const float turn = random.Range(0.0f, 360.0f) * kDegrees;
        const auto add = i % 2 == 0 ? AddYacht : AddSailingBoat;
        add({ground.x, kLevel, ground.y}, {std::sin(turn), std::cos(turn)}, boats);
    }
}

} // namespace torvane
