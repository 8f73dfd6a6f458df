/*
 * Checks that the strips beside the road join without a step. It builds one edge of two stretches
 * that meet at a point, reads the heights each of them has there, and compares those at the same
 * distance from the road's middle.
 */
#include "race/model/RacingContentLoader.h"
#include "race/view/RaceViewFixture.h"
#include "race/view/circuit/CircuitParts.h"

#include <map>

namespace torvane {
namespace {

class RoadsEdge : public RaceViewFixture {
protected:
    // The heights of a stretch's edges at one of its ends, by their centimetres from the road's middle.
    static std::map<int, float> HeightsAt(int end, const Stretch& stretch) {
        MeshBuilder road;
        MeshBuilder land;
        // A default look will do, as it affects colours and not heights.
        BuildRoadEdge(stretch, {}, road, land);
        std::map<int, float> heights;
        const SamplingPoint& middle = stretch.shape.Point(end);
        for (const Mesh& mesh : {road.Take(), land.Take()}) {
            for (const Vector3 place : mesh.positions) {
                const Vector2 way = Vector2{place.x, place.z} - middle.position;
                // Keeps the corners that lie straight beside the point; those at the stretch's
                // other end are metres further along.
                if (std::abs(Dot(way, middle.direction)) > 0.01f) continue;
                // Whole centimetres make keys that match despite rounding. The distance has no
                // sign, so a map must hold one side alone.
                heights[static_cast<int>(std::lround(Length(way) * 100))] = place.y;
            }
        }
        return heights;
    }
};

// Kerbs and run-offs grow and end within a stretch.
TEST_F(RoadsEdge, HasNoStepFromOneStretchToTheNext) {
    for (const CircuitVO& circuit : System<RacingContent>().circuits.GetList()) {
        if (!circuit.IsSprint()) continue;
        const RacingTrackService track(GroundOf(circuit));
        const CircuitShape shape(track);
        // Starts at 1, because each point is compared with the stretch before it.
        for (int i = 1; i < CircuitShape::kPoints; ++i) {
            for (const float side : {1.0f, -1.0f}) {
                const auto before = HeightsAt(i, {shape, i - 1, side});
                for (const auto& [place, height] : HeightsAt(i, {shape, i, side})) {
                    const auto same = before.find(place);
                    // Edges that one stretch alone has at this point have nothing to be compared
                    // with.
                    if (same == before.end()) continue;
                    ASSERT_NEAR(same->second, height, 0.01) << circuit.SceneName << ' ' << i << ' ' << place;
                }
            }
        }
    }
}

} // namespace
} // namespace torvane
