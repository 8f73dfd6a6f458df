/*
 * Plants up to 2600 trees in at most 9000 tries and returns them in meshes, one for each square of
 * 260 metres that has any. DrawPlace proposes a place, BuildTrees refuses it if it is too near the
 * road, too far from it or not wooded, and the look decides which kind is built there. A look
 * without trees gives an empty list. One Random serves places, colours and shapes, so one draw
 * more or less changes all trees after it.
 */
#include "race/view/circuit/CircuitParts.h"

#include <map>

namespace torvane {
namespace {

constexpr Color kBark{0.2f, 0.14f, 0.09f, 1};

void AddFir(Vector3 place, float size, Color leaves, MeshBuilder& mesh) {
    constexpr int kTiers = 3;
    mesh.AddBox(place, {1, 0}, {0.5f, 2 * size, 0.5f}, kBark);
    for (int tier = 0; tier < kTiers; ++tier) {
        const auto step = static_cast<float>(tier);
        // Each tier starts 2.1 sizes above the last one and is 0.6 narrower. The trunk ends at 2
        // sizes, above the start of the first tier at 1.3, so no gap shows.
        mesh.AddCone(place + Vector3{0, size * (1.3f + 2.1f * step), 0}, size * (2.3f - 0.6f * step), size * 3.4f, 6,
                     leaves);
    }
}

void AddPalm(Vector3 place, float size, Color leaves, Random& random, MeshBuilder& mesh) {
    constexpr int kLeaves = 10;
    constexpr Color kTrunk = Lerp(kBark, {0.5f, 0.42f, 0.3f, 1}, 0.6f);
    // Only the end at the trunk has this colour, which darkens the heart of the palm.
    const Color shade = Lerp(leaves, {0, 0, 0, 1}, 0.3f);
    const Vector3 top = place + Vector3{0, 7 * size, 0};
    mesh.AddBox(place, {1, 0}, {0.45f, 7 * size, 0.45f}, kTrunk);
    for (int leaf = 0; leaf < kLeaves; ++leaf) {
        // Ten steps of 0.63 make a full turn. The random part stays below one step, so the leaves
        // keep their order around the trunk.
        const float angle = 0.63f * static_cast<float>(leaf) + 0.5f * random.Value();
        const Vector3 out{std::sin(angle), 0, std::cos(angle)};
        const Vector3 half = Vector3{out.z, 0, -out.x} * (0.36f * size);
        // A leaf that hangs more has a lower bend and a much lower tip: with 0.7 the tip is 2.2
        // sizes below the top, with -0.2 only 0.4.
        const float hang = random.Range(-0.2f, 0.7f) * size;
        const Vector3 bend = top + out * (1.7f * size) + Vector3{0, 0.6f * size - hang, 0};
        const Vector3 tip = top + out * (3.4f * size) - Vector3{0, 0.8f * size + 2 * hang, 0};
        // Seen from above and from below. The face is folded where the leaf bends.
        mesh.AddQuad({bend - half, tip, bend + half, top}, {leaves, leaves, leaves, shade});
        mesh.AddQuad({bend + half, tip, bend - half, top}, {leaves, leaves, leaves, shade});
    }
}

// A wide crown with smaller ones leaning on it. One that no camera comes near has a single one.
void AddLeafyTree(Vector3 place, float size, bool isFar, Color leaves, Random& random, MeshBuilder& mesh) {
    mesh.AddBox(place, {1, 0}, {0.5f, 3 * size, 0.5f}, kBark);
    const int seed = random.Range(0, 1000);
    // A far tree's only crown is larger, to make up for the two that it lacks.
    const Vector3 crownSize = isFar ? Vector3{2.9f, 2.6f, 2.9f} : Vector3{2.5f, 2.1f, 2.5f};
    mesh.AddCrown(place + Vector3{0, 4 * size, 0}, crownSize * size, leaves, seed);
    for (int crown = 0; crown < 2 && !isFar; ++crown) {
        const float angle = random.Range(0.0f, 360.0f) * kDegrees;
        const auto step = static_cast<float>(crown);
        const Vector3 aside{std::sin(angle) * 1.3f, 4.4f + 0.9f * step, std::cos(angle) * 1.3f};
        mesh.AddCrown(place + aside * size, Vector3{1.6f, 1.4f, 1.6f} * size,
                      Lerp(leaves, {1, 1, 0.6f, 1}, 0.05f * step), seed + crown);
    }
}

// Two of three stand where the cameras look.
Vector2 DrawPlace(const CircuitShape& shape, float nearest, float reach, bool isBesideRoad, Random& random) {
    if (!isBesideRoad) {
        const Vector2 low = shape.Low() - Vector2{reach, reach};
        const Vector2 high = shape.High() + Vector2{reach, reach};
        return {random.Range(low.x, high.x), random.Range(low.y, high.y)};
    }
    constexpr float kBelt = 150;
    const float away = random.Value();
    const float side = random.Value() < 0.5f ? 1.0f : -1.0f;
    // Squaring draws the trees towards the road: half of them fall into the first 37.5 of the
    // belt's 150 metres.
    const Vector3 place = shape.Beside(random.Range(0, CircuitShape::kPoints), side * (nearest + kBelt * away * away));
    return {place.x, place.z};
}

} // namespace

std::vector<MeshBuilder> BuildTrees(const CircuitShape& shape, const CircuitLook& look, Random& random) {
    constexpr int kTries = 9000;
    constexpr int kMost = 2600;
    // Behind the stands.
    constexpr float kNearest = 44;
    constexpr float kFar = 80;
    constexpr float kReach = 420;
    constexpr float kCell = 260;
    std::map<std::pair<int, int>, MeshBuilder> cells;
    int count = 0;
    for (int i = 0; look.trees != CircuitLook::Trees::None && i < kTries && count < kMost; ++i) {
        // The first of each three tries goes anywhere in the wide rectangle, the other two go
        // beside the road.
        const Vector2 ground = DrawPlace(shape, kNearest, kReach, i % 3 > 0, random);
        const float distance = shape.DistanceToRoad(ground);
        // Places from the belt need this test too: what is far enough from its own point may lie
        // close to another part of the road.
        if (distance < kNearest || distance > kReach || !HasTrees(shape, look, ground)) continue;
        ++count;
        MeshBuilder& mesh =
            cells[{static_cast<int>(std::floor(ground.x / kCell)), static_cast<int>(std::floor(ground.y / kCell))}];
        // Sunk a little, so that the trunk's foot doesn't show on a slope.
        const Vector3 place{ground.x, LandHeight(shape, look, ground) - 0.3f, ground.y};
        const Color leaves = Lerp(look.leaves, look.patches, 0.6f * random.Value());
        const float size = random.Range(1.1f, 2.2f);
        switch (look.trees) {
            case CircuitLook::Trees::Firs: AddFir(place, size, leaves, mesh); break;
            case CircuitLook::Trees::Palms: AddPalm(place, size, leaves, random, mesh); break;
            default: AddLeafyTree(place, size, distance > kFar, leaves, random, mesh);
        }
    }
    std::vector<MeshBuilder> meshes;
    for (auto& [_, mesh] : cells) meshes.push_back(std::move(mesh));
    return meshes;
}

} // namespace torvane
