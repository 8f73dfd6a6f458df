/*
 * Lists places whose sprint circuit has more than five turns and translates the choice of a place
 * into the ids of all its circuits, which DebugOptions keeps.
 */
#include "devtools/ChooseTrack.h"

#include "core/config/DebugOptions.h"
#include "core/content/RacingContent.h"
#include "engine/base/Contains.h"

namespace torvane::ChooseTrack {
namespace {

std::vector<int> CircuitsAt(int placeId) {
    std::vector<int> ids;
    for (const CircuitVO& circuit : System<RacingContent>().circuits.GetList()) {
        if (circuit.CircuitDetailId == placeId) ids.push_back(circuit.Id);
    }
    return ids;
}

} // namespace

std::vector<CircuitDetailVO> Places() {
    constexpr int kFewTurns = 5;
    std::vector<CircuitDetailVO> places;
    for (const CircuitVO& circuit : System<RacingContent>().circuits.GetList()) {
        if (circuit.IsSprint() && circuit.Detail.Turns > kFewTurns) places.push_back(circuit.Detail);
    }
    return places;
}

bool IsChosen(int placeId) {
    const std::vector<int> circuits = CircuitsAt(placeId);
    const std::vector<int>& chosen = DebugOptions::Current().ChosenTracks;
    // One id of the place is enough: with 15 and 29 at a place, a list holding just 29 counts it
    // as chosen.
    return std::ranges::find_first_of(chosen, circuits) != chosen.end();
}

void Choose(int placeId, bool isChosen) {
    const std::vector<int> circuits = CircuitsAt(placeId);
    std::vector<int>& chosen = DebugOptions::Current().ChosenTracks;
    // Removing first keeps a second choice of the same place from doubling its ids.
    std::erase_if(chosen, [&](int id) { return Contains(circuits, id); });
    if (isChosen) chosen.insert(chosen.end(), circuits.begin(), circuits.end());
}

} // namespace torvane::ChooseTrack
