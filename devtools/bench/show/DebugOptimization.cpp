#include "devtools/bench/show/DebugOptimization.h"

#include "devtools/bench/BenchChoice.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(DebugOptimization)

void DebugOptimization::OnCreated() { EventService::Instance().AddListener(*this, &DebugOptimization::HearNext); }

int DebugOptimization::CircuitId() const { return World::Current().System<BenchChoice>().race.circuitId; }

void DebugOptimization::Begin() {
    m_bench.Start(World::Current().System<BenchChoice>().race);
    // Its cars are marked like the player's in a game.
    World::Current().System<RaceModel>().Participants[0].Type = RacePlayer::PlayerType::Real;
}

float DebugOptimization::Step() {
    if (m_simulationFinished) return 0;
    m_bench.Step(m_delta);
    if (m_bench.IsOver()) {
        m_next = false;
        m_simulationFinished = true;
        Log::Information(m_bench.Result().Write());
    }
    return m_delta;
}

void DebugOptimization::OnFrame() {
    const Input& input = World::Current().input;
    if (input.WentDown(Key::Space)) m_next = true;
    if (input.WentDown(Key::PadMinus)) m_delta *= 0.25f;
    if (input.WentDown(Key::PadPlus)) m_delta *= 4;
}

void DebugOptimization::HearNext(const OnNextButtonPressed&) {
    m_next = !m_next && !m_simulationFinished;
    EventService::Instance().TriggerEvent(OnNextButtonConfirmed{m_next});
}

} // namespace torvane
