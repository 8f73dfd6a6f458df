/*
 * Picks the circuit of the next race. One pass over the circuits fills three lists, and the draw
 * uses the first that isn't empty: those chosen in the debug options, those open to the player,
 * then those available at all. An existing raceId in the options skips the draw.
 */
#include "race/entry/rules/CircuitDraw.h"

#include "core/config/DebugOptions.h"
#include "core/content/RacingContent.h"
#include "engine/base/Contains.h"
#include "player/progress/LeagueMilestones.h"
#include "player/progress/LevelMilestones.h"

namespace torvane {
namespace {

// The league that opens a circuit for sprints stands for a level where endurance races are concerned.
bool IsOpen(const CircuitVO& circuit, bool isEndurance) {
    const LeagueMilestones& leagues = System<LeagueMilestones>();
    if (!isEndurance) return leagues.IsTrackUnlocked(circuit.SceneName);
    // The league's number is compared as a level: if league 3 opens the circuit, level 3 must be
    // claimed. Without such a league it is open at once.
    const auto level = leagues.UnlockLeagueOf(circuit.SceneName);
    return !level || System<LevelMilestones>().IsClaimed(static_cast<int32_t>(*level));
}

} // namespace

CircuitVO DrawCircuit(bool isEndurance) {
    const CircuitModel& circuits = System<RacingContent>().circuits;
    const DebugOptions& options = DebugOptions::Current();
    if (circuits.Exists(options.raceId)) return circuits.Get(options.raceId);

    std::vector<CircuitVO> chosen;
    std::vector<CircuitVO> open;
    std::vector<CircuitVO> available;
    for (const CircuitVO& circuit : circuits.GetList()) {
        // Equal flags mean the wrong length, such as a sprint circuit in an endurance draw.
        if (circuit.IsSprint() == isEndurance) continue;
        // Stands before the check of Available, so that staff can also choose a circuit that is
        // closed to players.
        if (Contains(options.ChosenTracks, circuit.Id)) chosen.push_back(circuit);
        if (circuit.Available == 0) continue;
        available.push_back(circuit);
        if (IsOpen(circuit, isEndurance)) open.push_back(circuit);
    }
    const std::vector<CircuitVO>& pool = !chosen.empty() ? chosen : !open.empty() ? open : available;
    return World::Current().random.Pick(pool);
}

} // namespace torvane
