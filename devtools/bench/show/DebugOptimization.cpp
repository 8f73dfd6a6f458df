/*
 * Runs one bench race on screen until it is over, then logs its result once and lets the time
 * stand still. The space key and the next button both work through the flag that the base class
 * reads in its fixed step.
 */
#include "devtools/bench/show/DebugOptimization.h"

#include "devtools/bench/BenchChoice.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(DebugOptimization)

void DebugOptimization::OnCreated() { System<EventService>().AddListener(*this, &DebugOptimization::HearNext); }

int DebugOptimization::CircuitId() const { return System<BenchChoice>().ReadRace().circuitId; }

void DebugOptimization::Begin() {
    m_bench.Start(System<BenchChoice>().ReadRace());
    // Its cars are marked like the player's in a game.
    System<RaceModel>().Participants[0].Type = RacePlayer::PlayerType::Real;
}

float DebugOptimization::Step() {
    // Zero seconds tell the caller that nothing moved, and the result is not logged again.
    if (m_simulationFinished) return 0;
    m_bench.Step(delta);
    if (m_bench.IsOver()) {
        m_next = false;
        m_simulationFinished = true;
        Log::Information(m_bench.Result().Write());
    }
    return delta;
}

void DebugOptimization::OnFrame() {
    const Input& input = World::Current().input;
    if (input.WentDown(Key::Space)) m_next = true;
    if (input.WentDown(Key::PadMinus)) delta *= 0.25f;
    if (input.WentDown(Key::PadPlus)) delta *= 4;
}

// Switches fast showing on or off, but not on once the race is over. The confirmation carries the
// resulting state.
void DebugOptimization::HearNext(const OnNextButtonPressed&) {
    m_next = !m_next && !m_simulationFinished;
    EventService::Raise(OnNextButtonConfirmed{m_next});
}

} // namespace torvane
