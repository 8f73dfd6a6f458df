/*
 * Opens a circuit, hides the race screen and hangs a camera over the garages, which is switched on
 * last so that it already has its place.
 */
#include "devtools/bench/show/PitOverview.h"

#include "core/content/RacingContent.h"
#include "devtools/bench/BenchChoice.h"
#include "devtools/bench/show/OpenCircuit.h"
#include "engine/scene/ComponentClass.h"
#include "race/hud/RacingUI.h"
#include "race/model/RacingContentLoader.h"

namespace torvane {

COMPONENT(PitOverview)

Task<> PitOverview::Open() {
    const int circuit = System<BenchChoice>().race.circuitId;
    co_await PrepareRacesAlone();
    co_await OpenCircuit(circuit);
    // The component may have gone during the waits, and its members must not be touched then.
    if (!Exists()) co_return;
    World::Current().Find<RacingUI>()->Object().SetActive(false);
    Place(GroundOf(System<RacingContent>().circuits.Get(circuit))->PitLane);
    cam->Object().SetActive(true);
}

void PitOverview::Place(const PitLane& pits) {
    constexpr float kHeight = 200;
    const Vector2 first = pits.garages.front().stopPoint.position;
    const Vector2 last = pits.garages.back().stopPoint.position;
    const Vector2 middle = (first + last) / 2;
    const Vector2 along = last - first;
    cam->Object().SetWorldPosition({middle.x, kHeight, middle.y});
    // Looks straight down with the row of garages as the upward direction, so the first is at the
    // bottom.
    cam->Object().SetWorldRotation(Quaternion::LookAlong({0, -1, 0}, {along.x, 0, along.y}));
    // Garages 200 metres apart and a margin of 40 give 140, half the height seen.
    cam->orthographicSize = Length(along) / 2 + margin;
}

} // namespace torvane
