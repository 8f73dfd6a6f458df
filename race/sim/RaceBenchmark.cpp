/*
 * Times four jobs: one step of a race, a sprint driven to its end, the search for tyre plans and
 * the building of a track from its data. The content is loaded before the timed loop, so its cost
 * stays out of the figures. Driven races are stepped by RaceSimulator, and the loop itself empties
 * their events.
 */
#include "race/sim/ComputeTireStrategy.h"
#include "race/sim/SimulationFixture.h"

#include <benchmark/benchmark.h>

namespace torvane {
namespace {

// One step of 14 cars in the first laps of a race, when they are close.
void StepOfFourteenCars(benchmark::State& state) {
    const SimulationContent content;
    std::unique_ptr<Race> race;
    for (auto _ : state) {
        // The first pass and each one after 100 seconds of racing build a new race with the clock
        // stopped.
        if (!race || race->time > 100) {
            state.PauseTiming();
            race = MakeRace(content, 17, 14, 5);
            state.ResumeTiming();
        }
        RaceSimulator(*race).Update();
        // Steps append to this list, so it would otherwise grow and slow down what is measured.
        race->events.clear();
    }
}
BENCHMARK(StepOfFourteenCars)->Unit(benchmark::kMicrosecond);

void Sprint(benchmark::State& state) {
    const SimulationContent content;
    for (auto _ : state) {
        // A finished race can't be driven again, so each pass makes its own, and making it counts
        // as part of the time.
        const std::unique_ptr<Race> race = MakeRace(content, 17, 14, 5);
        RaceSimulator simulator(*race);
        while (race->ranking.carsCompleted < race->CarCount) {
            simulator.Update();
            race->events.clear();
        }
    }
}
BENCHMARK(Sprint)->Unit(benchmark::kMillisecond);

// For a whole field: every car gets its plan from the same search.
void PlanTires(benchmark::State& state) {
    const SimulationContent content;
    const std::unique_ptr<Race> race = MakeRace(content, 17, 14, 9);
    race->rules.isSprint = false;
    for (auto _ : state) {
        benchmark::DoNotOptimize(ComputeTireStrategy(race->rules, *race->track, race->weather, race->LapNb));
    }
}
BENCHMARK(PlanTires)->Unit(benchmark::kMillisecond);

void LoadCircuit(benchmark::State& state) {
    const SimulationContent content;
    for (auto _ : state) benchmark::DoNotOptimize(RacingTrackService(content.racing.circuitData.Get(17)));
}
BENCHMARK(LoadCircuit)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace torvane
