#include "core/events/EventService.h"
#include "engine/base/CountedAllocations.h"
#include "engine/base/Log.h"
#include "race/model/RaceFixture.h"
#include "race/model/RaceFlowEvents.h"
#include "race/view/cars/CarDisplay.h"

#include <benchmark/benchmark.h>

namespace torvane {
namespace {

// The whole race screen above fourteen cars some seconds after the start, before a camera that sees them.
struct RunningRace : RaceFixture {
    RunningRace() {
        m_world.screen.Resize({1126, 2436});
        Copy(Template("Bus", "<EventService name='Bus'/>"));
        EnterRace();
        m_model.StartMultiRace();
        m_model.StartRace();
        m_model.phase = RacingState::RACE;
        Copy(Template("Cars", R"(<CarDisplay name="Cars"/>)")).Get<CarDisplay>()->Reset();
        Copy(Template(
            "Eye",
            R"(<Camera name="Eye" position="0 2000 0" rotation="90 0 0"><RacingCamera rig="Rig"/><OrbitalCamera name="Rig"/></Camera>)"));
        Copy(*System<Resources>().Load<Template>("Prefabs/Race/RaceScreen"));
        EventService::Raise(OnRaceStarted{});
        EventService::Raise(OnTurnOffGridCam{});
        for (int i = 0; i < 500; ++i) {
            m_model.Update();
            m_world.Advance(RaceSimulator::STEP);
        }
    }
    const LogCapture m_log;
};

// A frame of the race screen in which nothing happens on the track.
void RaceScreenFrame(benchmark::State& state) {
    RunningRace race;
    g_allocations = 0;
    for (auto _ : state) race.m_world.Advance(RaceSimulator::STEP);
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(g_allocations), benchmark::Counter::kAvgIterations);
}
BENCHMARK(RaceScreenFrame)->Iterations(3000)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace torvane
