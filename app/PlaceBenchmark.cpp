/*
 * Measures the time and the allocations of a frame in two places of the game, the facilities and
 * the home. Both benchmarks first let the world run for some seconds, so that loading and opening
 * are over, and only then note the allocation counter and start the loop.
 */
#include "app/preview/SampleGame.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "core/scenes/SceneEvents.h"
#include "engine/base/CountedAllocations.h"

#include <benchmark/benchmark.h>

namespace torvane {
namespace {

// The facilities with all buildings and their billboards, without drawing.
void FacilitiesFrame(benchmark::State& state) {
    SampleGame game;
    World& world = game.world;
    world.screen.Resize({1126, 2000});
    System<ChangeScene>().GoHome(false);
    world.AdvanceFor(1);
    EventService::Raise(OnBuildingTapped{});
    world.AdvanceFor(3);
    const int64_t before = g_allocations;
    for (auto _ : state) world.Advance(1.0 / 60);
    // The difference is divided by the number of iterations: 600 allocations in 3000 frames show
    // as 0.2.
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(g_allocations - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK(FacilitiesFrame)->Unit(benchmark::kMicrosecond);

// The home's first tab with everything in view and nothing new.
void HomeFrame(benchmark::State& state) {
    SampleGame game;
    System<ChangeScene>().GoHome(false);
    game.world.AdvanceFor(5);
    state.counters["components"] = static_cast<double>(game.world.FindAll<Component>().size());
    const int64_t before = g_allocations;
    // With steps of a millisecond, the 3000 iterations let only three seconds pass at home.
    for (auto _ : state) game.world.Advance(0.001);
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(g_allocations - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK(HomeFrame)->Iterations(3000)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace torvane
