#include "app/preview/PlayerAtHome.h"
#include "core/events/EventService.h"
#include "core/scenes/SceneEvents.h"
#include "engine/base/CountedAllocations.h"
#include "ui/common/home/BottomPanelController.h"

#include <benchmark/benchmark.h>

namespace torvane {
namespace {

// The facilities with all buildings and their billboards, without drawing.
void FacilitiesFrame(benchmark::State& state) {
    PlayerAtHome home;
    World& world = home.world;
    EventService::Raise(OnBuildingTapped{});
    world.AdvanceFor(3);
    const int64_t before = g_allocations;
    for (auto _ : state) world.Advance(1.0 / 60);
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(g_allocations - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK(FacilitiesFrame)->Unit(benchmark::kMicrosecond);

// The home's first tab with everything in view and nothing new.
void HomeFrame(benchmark::State& state) {
    PlayerAtHome home;
    home.world.AdvanceFor(5);
    state.counters["components"] = static_cast<double>(home.world.FindAll<Component>().size());
    const int64_t before = g_allocations;
    for (auto _ : state) home.world.Advance(0.001);
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(g_allocations - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK(HomeFrame)->Iterations(3000)->Unit(benchmark::kMicrosecond);

// All that the shop sells; its slides turn and its timers count.
void ShopFrame(benchmark::State& state) {
    PlayerAtHome home;
    System<BottomPanelController>().OnShopClicked();
    home.world.AdvanceFor(5);
    const int64_t before = g_allocations;
    for (auto _ : state) home.world.Advance(0.001);
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(g_allocations - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK(ShopFrame)->Iterations(3000)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace torvane
