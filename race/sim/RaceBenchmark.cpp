#include "race/sim/SimulationFixture.h"

#include <benchmark/benchmark.h>

namespace torvane {
namespace {

// One step of 14 cars somewhere in a race.
void StepOfFourteenCars(benchmark::State& state) {
    const std::unique_ptr<Race> race = MakeRace(SimulationContent(), 17, 14, 10000);
    // Nobody may stop before the benchmark does.
    race->rules.switches.NoReliability = true;
    RaceSimulator simulator(*race);
    for (auto _ : state) {
        simulator.Update();
        race->events.clear();
    }
}
BENCHMARK(StepOfFourteenCars)->Unit(benchmark::kMicrosecond);

void Sprint(benchmark::State& state) {
    const SimulationContent content;
    for (auto _ : state) {
        const std::unique_ptr<Race> race = MakeRace(content, 17, 14, 5);
        RaceSimulator simulator(*race);
        while (race->ranking.carsCompleted < race->CarCount) {
            simulator.Update();
            race->events.clear();
        }
    }
}
BENCHMARK(Sprint)->Unit(benchmark::kMillisecond);

void LoadCircuit(benchmark::State& state) {
    const SimulationContent content;
    for (auto _ : state) benchmark::DoNotOptimize(RacingTrackService(content.racing.circuitData.Get(17)));
}
BENCHMARK(LoadCircuit)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace torvane
