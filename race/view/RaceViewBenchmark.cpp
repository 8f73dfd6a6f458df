#include "core/events/EventService.h"
#include "engine/base/CountedAllocations.h"
#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "race/model/RaceFixture.h"
#include "race/view/cars/CarDisplay.h"

#include <benchmark/benchmark.h>

namespace torvane {
namespace {

// Fourteen cars in heavy rain, some seconds after the start, before a camera that sees them.
struct RainyStart : RaceFixture {
    RainyStart() {
        Copy(Template("Bus", "<EventService name='Bus'/>"));
        EnterRace();
        m_cars = Copy(Template("Cars", R"(<CarDisplay name="Cars"><CarEffects/>
            <Camera name="Camera" position="0 2000 0" rotation="90 0 0" farClip="5000"/><SkidMarks name="Marks"/>
            </CarDisplay>)"))
                     .Get<CarDisplay>();
        m_model.StartFreePractice();
        m_model.FillParticipantPositions();
        m_model.StartMultiRace();
        m_model.SendStartRaceClient();
        m_model.StartRace();
        m_model.EnableAI();
        m_cars->Reset();
        EventService::Raise(OnWeatherSwitched{0, static_cast<int>(Weather::HeavyRain)});
        for (int i = 0; i < 500; ++i) Frame();
    }
    void Frame() {
        m_model.Update();
        m_cars->ApplyPositions(RaceSimulator::STEP);
        m_world.Advance(RaceSimulator::STEP);
    }

    const LogCapture m_log;
    CarDisplay* m_cars = nullptr;
};

// A frame of the race without drawing: simulation, cars, wheels, trails and spray.
void RaceFrame(benchmark::State& state) {
    RainyStart race;
    g_allocations = 0;
    for (auto _ : state) race.Frame();
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(g_allocations), benchmark::Counter::kAvgIterations);
}
BENCHMARK(RaceFrame)->Iterations(3000)->Unit(benchmark::kMicrosecond);

// What a circuit's scene takes before it can be drawn.
void BuildCircuit(benchmark::State& state) {
    const LogCapture log;
    RaceFixture game;
    System<RaceModel>().CircuitId = 17;
    const Template circuit("Circuit", "<CircuitScenery name='Terrain'/>");
    for (auto _ : state) DestroyNow(Copy(circuit));
}
BENCHMARK(BuildCircuit)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace torvane
