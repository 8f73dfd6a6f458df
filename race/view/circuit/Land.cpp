/*
 * Works out the height and colour of the land at any place from noise, the distance to the road
 * and the distance to the sea, and builds meshes from them. BuildLand samples LandHeight on a grid
 * around the circuit, and BuildHorizon sets two rings of ridges around that. HasTrees and
 * LandColor share IsWood and TreeLine, so that the ground is dark where trees stand. Nothing is
 * stored between calls: equal places get equal answers, whoever asks.
 */
#include "engine/base/Noise.h"
#include "race/view/circuit/CircuitParts.h"
#include "race/view/circuit/Volcano.h"

namespace torvane {
namespace {

// Metres around the road that the land reaches, and the size of its faces.
constexpr float kMargin = 900;
constexpr float kFace = 24;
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

// The weights add up to 1, so the sum keeps the range of a single noise.
float Fractal(Vector2 at) { return 0.6f * Noise(at) + 0.28f * Noise(at * 2.3f) + 0.12f * Noise(at * 5.1f); }

// High land stays low enough near the road for the sky to be seen above it.
float Rise(float distance, float mountains) {
    // Flat for 45 metres from the road, then a smooth climb over 420 metres, or more among
    // mountains. Without mountains, land 255 metres away has half of its height.
    const float t = std::clamp((distance - 45) / std::lerp(420.0f, 900.0f, mountains), 0.0f, 1.0f);
    return t * t * (3 - 2 * t);
}

// Level steps with cliffs between them.
float OnTerrace(float height, float step) {
    const float level = std::floor(height / step);
    // Flat for the first 55 percent of a step, then up to the next within 40. With steps of 10, a
    // height of 25 becomes 20, and 27.5 becomes 25.
    const float t = std::clamp((height / step - level - 0.55f) / 0.4f, 0.0f, 1.0f);
    return step * (level + t * t * (3 - 2 * t));
}

bool IsWood(const CircuitLook& look, Vector2 ground) {
    // A density of 0 leaves trees where the noise reaches 0.75, a density of 1 where it reaches
    // 0.25.
    return look.trees != CircuitLook::Trees::None && Fractal(ground / 110) >= 0.75f - 0.5f * look.density;
}

// Above it are rock and snow.
float TreeLine(const CircuitLook& look) { return std::max(look.hills * 0.7f, kRollingHills); }

} // namespace

float DistanceToShore(const CircuitShape& shape, const CircuitLook& look, Vector2 ground) {
    constexpr float kBeach = 36;
    // Without a sea the shore is far enough away to flatten no hills and keep out no trees.
    if (look.sea < 0) return kMargin;
    const Vector2 out = CircuitLook::Towards(look.sea);
    // Reach is how far the road's rectangle extends towards the sea, so the shore lies beyond the
    // circuit by the beach and some noise. What the place itself has covered in that direction is
    // taken off.
    return shape.Reach(out) + kBeach + 40 * Noise(ground / 130) - Dot(ground - shape.Middle(), out);
}

bool HasTrees(const CircuitShape& shape, const CircuitLook& look, Vector2 ground) {
    // The height comes last because it costs most: it searches the road for its nearest point.
    return IsWood(look, ground) && DistanceToShore(shape, look, ground) >= kFlatShore &&
           LandHeight(shape, look, ground) <= TreeLine(look);
}

// What is high breaks into ridges, what is low rolls.
float LandHeight(const CircuitShape& shape, const CircuitLook& look, Vector2 ground) {
    // Folding the noise at its middle makes a sharp crest: 0.5 gives 1, while 0.25 and 0.75 both
    // give 0.5.
    const float crest = 1 - std::abs(2 * Noise(ground / 300 + Vector2{7.3f, 2.1f}) - 1);
    const float ridges = 0.75f * crest * crest + 0.25f * Fractal(ground / 120);
    // Hills up to 45 only roll; 67.5 are half ridges, and from 81 on the share stays at 0.8.
    const float share = std::clamp((look.hills - kRollingHills) / kRollingHills, 0.0f, 0.8f);
    const float inland = DistanceToShore(shape, look, ground);
    // The floor sinks by 6 centimetres a metre, so 50 metres out it is at -3.5, and it ends at -9.
    if (inland < 0) return std::max(kBase + 0.06f * inland, kSeaFloor);
    // The factors for road and shore are 0 at their edges, so hills fade out towards both without
    // a step.
    const float height = look.hills * 2 * std::lerp(Fractal(ground / 330), ridges, share) *
                         Rise(shape.DistanceToRoad(ground), share) * std::min(inland / kFlatShore, 1.0f);
    // With a volcano, terraces are not applied.
    if (look.volcano >= 0) return kBase + Volcano(shape, look).HeightAmong(height, ground);
    return kBase + (look.terraces > 0 ? OnTerrace(height, look.terraces) : height);
}

namespace {

// Grass, dark where woods stand, rock where it is steep, and snow above.
Color LandColor(const CircuitLook& look, Vector3 place, float slope) {
    const Vector2 ground{place.x, place.z};
    Color grass = Lerp(look.ground, look.patches, std::clamp(2 * Fractal(ground / 90) - 0.5f, 0.0f, 1.0f));
    if (place.y > 1 && place.y < TreeLine(look) && IsWood(look, ground)) grass = Lerp(grass, look.leaves, 0.7f);
    // Rock starts at a slope of 0.45 and covers half at 0.675; some grass colour remains on the
    // steepest faces.
    const Color land = Lerp(grass, look.patches * kRockShade, std::clamp((slope - kSteep) / kSteep, 0.0f, 0.85f));
    if (look.snowLine <= 0) return land;
    const float edge = look.snowLine + 40 * Noise(ground / 60);
    // Snow thickens over 25 metres above its uneven edge. Slopes hold less of it: a slope of 1
    // counts like lying 10 metres lower.
    return Lerp(land, kSnow, std::clamp((place.y - edge) / 25 - slope * 0.4f, 0.0f, 1.0f));
}

} // namespace

void BuildLand(const CircuitShape& shape, const CircuitLook& look, MeshBuilder& mesh) {
    const Vector2 low = shape.Low() - Vector2{kMargin, kMargin};
    const Vector2 size = shape.High() - shape.Low() + Vector2{2 * kMargin, 2 * kMargin};
    // One more for the part that rounding cuts off, and one because a row of faces needs a point
    // at both ends. 2400 metres give 102 columns, which span 2424.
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
        // The last column and the last row have no neighbour ahead and take the one behind. Only
        // the size of the slope matters, not its sign.
        const Vector3 beside = places[i % columns + 1 < columns ? i + 1 : i - 1];
        const Vector3 beyond = places[i + columns < places.size() ? i + columns : i - columns];
        const float slope = Length(Vector2{beside.y - places[i].y, beyond.y - places[i].y}) / kFace;
        colors.push_back(LandColor(look, places[i], slope));
    }
    mesh.AddHills(places, colors, columns);
}

// Two ridges, one behind the other.
void BuildHorizon(const CircuitShape& shape, const CircuitLook& look, float scale, MeshBuilder& mesh) {
    constexpr int kColumns = 144;
    constexpr float kGap = 260;
    const Vector2 middle = shape.Middle();
    const float radius = Length(shape.High() - middle) + kMargin * 1.35f;
    // Only open water lies beyond the sea.
    const auto landShare = [&](Vector2 out) {
        // Full land up to the shore, none from 500 metres out, and half at 250.
        return std::clamp(DistanceToShore(shape, look, middle + out * kMargin) / 500 + 1, 0.0f, 1.0f);
    };
    for (const float back : {1.0f, 0.0f}) {
        const Vector2 seed{40 + 9 * back, 31};
        // The ridge behind has to show above the one in front: with hills of 25 they get 101.5 and
        // 49.
        const float highest = 24 + 30 * back + look.hills * (1 + 0.9f * back);
        std::vector<Vector3> places;
        std::vector<Color> colors;
        // The lowest row lies below the ground, so that the ridge has no visible lower edge.
        for (const float up : {-0.1f, 0.55f, 1.0f}) {
            for (int i = 0; i <= kColumns; ++i) {
                // The last column repeats the first at exactly the same angle, which closes the
                // ring.
                const float angle = 360.0f * static_cast<float>(i % kColumns) / kColumns * kDegrees;
                const Vector2 out{std::sin(angle), std::cos(angle)};
                const float crest = 1 - std::abs(2 * Fractal(out * 8 + seed) - 1);
                const float height = highest * (0.8f * crest * crest + 0.5f * Fractal(out * 21 + seed));
                const Vector2 ground = middle + out * (radius + kGap * (back + up));
                const Vector3 place{ground.x, std::lerp(kSeaFloor, kBase + height * up, landShare(out)), ground.y};
                // Scaled only when stored; the colour below needs the real place and height.
                places.push_back(place * scale);
                colors.push_back(LandColor(look, place, 0.3f * up));
            }
        }
        mesh.AddHills(places, colors, kColumns + 1);
    }
}

} // namespace torvane
