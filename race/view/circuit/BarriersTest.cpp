/*
 * Builds the barriers of each sprint circuit without a scene and compares the boards' corners with
 * the middle of the road at all of its points, so that a board reaching another stretch of the
 * road fails too.
 */
#include "race/model/RacingContentLoader.h"
#include "race/view/RaceViewFixture.h"
#include "race/view/circuit/CircuitParts.h"

namespace torvane {
namespace {

class CircuitBarriers : public RaceViewFixture {};

// Neither on their own part of it nor on another one.
TEST_F(CircuitBarriers, NeverStandOnTheRoad) {
    for (const CircuitVO& circuit : System<RacingContent>().circuits.GetList()) {
        if (!circuit.IsSprint()) continue;
        const RacingTrackService track(GroundOf(circuit));
        const CircuitShape shape(track);
        // The scenery seeds with the circuit's id as well, and draws for the barriers first.
        Random random(circuit.Id);
        CircuitBuildings buildings;
        BuildBarriers(shape, random, buildings);
        float nearest = 100;
        for (const Vector3 place : buildings.boards.Take().positions) {
            for (int i = 0; i < CircuitShape::kPoints; ++i) {
                // The road's point is lifted to the board's height, so that distance counts on the
                // ground alone.
                nearest = std::min(nearest, Length(place - shape.Beside(i, 0, place.y)));
            }
        }
        EXPECT_GT(nearest, CircuitShape::kRoadHalfWidth) << circuit.SceneName;
    }
}

} // namespace
} // namespace torvane
