#include "race/view/circuit/CircuitParts.h"

#include <cmath>
#include <map>

namespace torvane {
namespace {

// Metres around the road that the land reaches, and the size of its faces and of the cells that trees are joined in.
constexpr float kMargin = 900;
constexpr float kFace = 24;
constexpr float kCell = 260;
// Below the road, so that nothing of it comes through.
constexpr float kBase = -0.5f;
// Metres up to which hills roll, and how much ground rises in a metre where rock begins to show.
constexpr float kRollingHills = 45;
constexpr float kSteep = 0.45f;
constexpr float kSeaFloor = -9;
// Metres behind the sea without hills and trees.
constexpr float kFlatShore = 200;
constexpr Color kRockShade{0.8f, 0.8f, 0.82f, 1};
constexpr Color kSnow{0.82f, 0.85f, 0.9f, 1};

// A value in [0, 1] for each place of a grid, always the same one.
float Lattice(int x, int y) {
    uint32_t hash = static_cast<uint32_t>(x) * 374761393u + static_cast<uint32_t>(y) * 668265263u;
    hash = (hash ^ (hash >> 13)) * 1274126177u;
    return static_cast<float>((hash ^ (hash >> 16)) & 0xFFFF) / 65535.0f;
}

// Smooth between the grid's places.
float Noise(Vector2 at) {
    const float x = std::floor(at.x);
    const float y = std::floor(at.y);
    const auto smooth = [](float t) { return t * t * (3 - 2 * t); };
    const float right = smooth(at.x - x);
    const float up = smooth(at.y - y);
    const int column = static_cast<int>(x);
    const int row = static_cast<int>(y);
    const float low = std::lerp(Lattice(column, row), Lattice(column + 1, row), right);
    const float high = std::lerp(Lattice(column, row + 1), Lattice(column + 1, row + 1), right);
    return std::lerp(low, high, up);
}

float Fractal(Vector2 at) { return 0.6f * Noise(at) + 0.28f * Noise(at * 2.3f) + 0.12f * Noise(at * 5.1f); }

// High land stays low enough near the road for the sky to be seen above it.
float Rise(float distance, float mountains) {
    const float t = std::clamp((distance - 45) / std::lerp(420.0f, 900.0f, mountains), 0.0f, 1.0f);
    return t * t * (3 - 2 * t);
}

// Level steps with cliffs between them.
float OnTerrace(float height, float step) {
    const float level = std::floor(height / step);
    const float t = std::clamp((height / step - level - 0.55f) / 0.4f, 0.0f, 1.0f);
    return step * (level + t * t * (3 - 2 * t));
}

bool IsWood(const CircuitLook& look, Vector2 ground) {
    return look.trees != CircuitLook::Trees::None && Fractal(ground / 110) >= 0.75f - 0.5f * look.density;
}

// Above it are rock and snow.
float TreeLine(const CircuitLook& look) { return std::max(look.hills * 0.7f, kRollingHills); }

} // namespace

float DistanceToShore(const CircuitShape& shape, const CircuitLook& look, Vector2 ground) {
    constexpr float kBeach = 36;
    if (look.sea < 0) return kMargin;
    const Vector2 out{std::sin(look.sea * kDegrees), std::cos(look.sea * kDegrees)};
    const Vector2 half = (shape.High() - shape.Low()) / 2;
    const float reach = std::abs(out.x) * half.x + std::abs(out.y) * half.y;
    return reach + kBeach + 40 * Noise(ground / 130) - Dot(ground - shape.Low() - half, out);
}

// What is high breaks into ridges, what is low rolls.
float LandHeight(const CircuitShape& shape, const CircuitLook& look, Vector2 ground) {
    const float crest = 1 - std::abs(2 * Noise(ground / 300 + Vector2{7.3f, 2.1f}) - 1);
    const float ridges = 0.75f * crest * crest + 0.25f * Fractal(ground / 120);
    const float share = std::clamp((look.hills - kRollingHills) / kRollingHills, 0.0f, 0.8f);
    const float inland = DistanceToShore(shape, look, ground);
    if (inland < 0) return std::max(kBase + 0.06f * inland, kSeaFloor);
    const float height = look.hills * 2 * std::lerp(Fractal(ground / 330), ridges, share) *
                         Rise(shape.DistanceToRoad(ground), share) * std::min(inland / kFlatShore, 1.0f);
    return kBase + (look.terraces > 0 ? OnTerrace(height, look.terraces) : height);
}

// Grass, dark where woods stand, rock where it is steep, and snow above.
Color LandColor(const CircuitLook& look, Vector3 place, float slope) {
    const Vector2 ground{place.x, place.z};
    Color grass = Lerp(look.ground, look.patches, std::clamp(2 * Fractal(ground / 90) - 0.5f, 0.0f, 1.0f));
    if (place.y > 1 && place.y < TreeLine(look) && IsWood(look, ground)) grass = Lerp(grass, look.leaves, 0.7f);
    const Color land = Lerp(grass, look.patches * kRockShade, std::clamp((slope - kSteep) / kSteep, 0.0f, 0.85f));
    if (look.snowLine <= 0) return land;
    const float edge = look.snowLine + 40 * Noise(Vector2{place.x, place.z} / 60);
    return Lerp(land, kSnow, std::clamp((place.y - edge) / 25 - slope * 0.4f, 0.0f, 1.0f));
}

void BuildLand(const CircuitShape& shape, const CircuitLook& look, MeshBuilder& mesh) {
    const Vector2 low = shape.Low() - Vector2{kMargin, kMargin};
    const Vector2 size = shape.High() - shape.Low() + Vector2{2 * kMargin, 2 * kMargin};
    const auto columns = static_cast<size_t>(size.x / kFace) + 2;
    const auto rows = static_cast<size_t>(size.y / kFace) + 2;
    std::vector<Vector3> places;
    for (size_t row = 0; row < rows; ++row) {
        for (size_t column = 0; column < columns; ++column) {
            const Vector2 ground = low + Vector2{static_cast<float>(column), static_cast<float>(row)} * kFace;
            places.push_back({ground.x, LandHeight(shape, look, ground), ground.y});
        }
    }
    std::vector<Color> colors;
    for (size_t i = 0; i < places.size(); ++i) {
        const Vector3 beside = places[i % columns + 1 < columns ? i + 1 : i - 1];
        const Vector3 beyond = places[i + columns < places.size() ? i + columns : i - columns];
        const float slope = Length(Vector2{beside.y - places[i].y, beyond.y - places[i].y}) / kFace;
        colors.push_back(LandColor(look, places[i], slope));
    }
    mesh.AddHills(places, colors, columns);
}

// Two, one behind the other.
void BuildHorizon(const CircuitShape& shape, const CircuitLook& look, float scale, MeshBuilder& mesh) {
    constexpr int kColumns = 144;
    constexpr float kGap = 260;
    const Vector2 middle = (shape.Low() + shape.High()) / 2;
    const float radius = Length(shape.High() - middle) + kMargin * 1.35f;
    for (int ridge = 1; ridge >= 0; --ridge) {
        const auto back = static_cast<float>(ridge);
        std::vector<Vector3> places;
        std::vector<Color> colors;
        for (const float up : {-0.1f, 0.55f, 1.0f}) {
            for (int i = 0; i <= kColumns; ++i) {
                const float angle = 360.0f * static_cast<float>(i % kColumns) / kColumns * kDegrees;
                const Vector2 out{std::sin(angle), std::cos(angle)};
                const Vector2 seed{40 + 9 * back, 31};
                const float crest = 1 - std::abs(2 * Fractal(out * 8 + seed) - 1);
                const float height = (24 + 30 * back + look.hills * (1 + 0.9f * back)) *
                                     (0.8f * crest * crest + 0.5f * Fractal(out * 21 + seed));
                const Vector2 ground = middle + out * (radius + kGap * (back + up));
                // Only open water lies beyond the sea.
                const float land = std::clamp(DistanceToShore(shape, look, middle + out * 900) / 500 + 1, 0.0f, 1.0f);
                const Vector3 place{ground.x, std::lerp(kSeaFloor, kBase + height * up, land), ground.y};
                places.push_back(place * scale);
                colors.push_back(LandColor(look, place, 0.3f * up));
            }
        }
        mesh.AddHills(places, colors, kColumns + 1);
    }
}

namespace {

// One that no camera comes near is simpler.
void AddTree(CircuitLook::Trees kind, Vector3 place, float size, bool isFar, Color leaves, Random& random,
             MeshBuilder& mesh) {
    constexpr Color kBark{0.2f, 0.14f, 0.09f, 1};
    const Vector2 ahead{1, 0};
    switch (kind) {
        case CircuitLook::Trees::Firs:
            mesh.AddBox(place, ahead, {0.5f, 2 * size, 0.5f}, kBark);
            for (int tier = 0; tier < 3; ++tier) {
                const float step = static_cast<float>(tier);
                mesh.AddCone(place + Vector3{0, size * (1.3f + 2.1f * step), 0}, size * (2.3f - 0.6f * step),
                             size * 3.4f, 7, leaves);
            }
            break;
        case CircuitLook::Trees::Palms:
            mesh.AddBox(place, ahead, {0.45f, 7 * size, 0.45f}, Lerp(kBark, {0.5f, 0.42f, 0.3f, 1}, 0.6f));
            for (int leaf = 0; leaf < 7; ++leaf) {
                const float angle = 0.9f * static_cast<float>(leaf) + random.Value();
                const Vector3 top = place + Vector3{0, 7 * size, 0};
                const Vector3 out{std::sin(angle), 0, std::cos(angle)};
                const Vector3 aside{out.z, 0, -out.x};
                const Vector3 bend = top + out * (1.9f * size) + Vector3{0, 0.5f * size, 0};
                const Vector3 tip = top + out * (3.6f * size) - Vector3{0, 1.3f * size, 0};
                const Color shade = Lerp(leaves, {0, 0, 0, 1}, 0.3f);
                mesh.AddQuad({top, bend - aside * (0.6f * size), tip, bend + aside * (0.6f * size)},
                             {shade, leaves, leaves, leaves});
                mesh.AddQuad({top, bend + aside * (0.6f * size), tip, bend - aside * (0.6f * size)},
                             {shade, leaves, leaves, leaves});
            }
            break;
        default: {
            mesh.AddBox(place, ahead, {0.5f, 3 * size, 0.5f}, kBark);
            // A wide crown with smaller ones leaning on it.
            const int seed = random.Range(0, 1000);
            const Vector3 crownSize = isFar ? Vector3{2.9f, 2.6f, 2.9f} : Vector3{2.5f, 2.1f, 2.5f};
            mesh.AddCrown(place + Vector3{0, 4 * size, 0}, crownSize * size, leaves, seed);
            for (int crown = 0; crown < 2 && !isFar; ++crown) {
                const float angle = random.Range(0.0f, 360.0f) * kDegrees;
                const Vector3 aside{std::sin(angle) * 1.3f, 4.4f + 0.9f * static_cast<float>(crown),
                                    std::cos(angle) * 1.3f};
                mesh.AddCrown(place + aside * size, Vector3{1.6f, 1.4f, 1.6f} * size,
                              Lerp(leaves, {1, 1, 0.6f, 1}, 0.05f * static_cast<float>(crown)), seed + crown);
            }
        }
    }
}

} // namespace

std::vector<Mesh> BuildTrees(const CircuitShape& shape, const CircuitLook& look, Random& random) {
    constexpr int kTries = 9000;
    constexpr int kMost = 2600;
    // Behind the stands.
    constexpr float kNearest = 44;
    constexpr float kFar = 130;
    constexpr float kReach = 420;
    std::map<std::pair<int, int>, MeshBuilder> cells;
    const Vector2 low = shape.Low() - Vector2{kReach, kReach};
    const Vector2 high = shape.High() + Vector2{kReach, kReach};
    int count = 0;
    for (int i = 0; look.trees != CircuitLook::Trees::None && i < kTries && count < kMost; ++i) {
        Vector2 ground{random.Range(low.x, high.x), random.Range(low.y, high.y)};
        // Most of them where the cameras look.
        if (i % 3 > 0) {
            const float away = random.Value();
            const Vector3 beside =
                shape.Beside(random.Range(0, CircuitShape::kPoints),
                             (random.Value() < 0.5f ? 1.0f : -1.0f) * (kNearest + 150 * away * away));
            ground = {beside.x, beside.z};
        }
        if (!IsWood(look, ground) || DistanceToShore(shape, look, ground) < kFlatShore) continue;
        const float distance = shape.DistanceToRoad(ground);
        if (distance < kNearest || distance > kReach) continue;
        const float height = LandHeight(shape, look, ground);
        if (height > TreeLine(look)) continue;
        const Color leaves = Lerp(look.leaves, look.patches, 0.6f * random.Value());
        const std::pair cell(static_cast<int>(std::floor(ground.x / kCell)),
                             static_cast<int>(std::floor(ground.y / kCell)));
        AddTree(look.trees, {ground.x, height - 0.3f, ground.y}, random.Range(1.1f, 2.2f), distance > kFar, leaves,
                random, cells[cell]);
        ++count;
    }
    std::vector<Mesh> meshes;
    for (auto& [_, builder] : cells) meshes.push_back(builder.Take());
    return meshes;
}

} // namespace torvane
