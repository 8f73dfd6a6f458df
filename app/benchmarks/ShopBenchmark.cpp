#include "app/benchmarks/BusyTime.h"
#include "app/preview/PlayerAtHome.h"
#include "engine/ui/ScriptedPlayer.h"
#include "ui/common/home/BottomPanelController.h"

#include <benchmark/benchmark.h>

namespace torvane {
namespace {

// From the home into the full shop, until it stands. The longest frame of each opening counts; the first one makes all
// tiles.
void OpenTheShop(benchmark::State& state) {
    PlayerAtHome home;
    auto& tabs = System<BottomPanelController>();
    double first = 0;
    for (auto _ : state) {
        double longest = 0;
        tabs.OnShopClicked();
        for (int i = 0; i < 60; ++i) {
            const double start = BusyTime();
            home.world.Advance(ScriptedPlayer::kFrame);
            longest = std::max(longest, BusyTime() - start);
        }
        if (first == 0) first = longest;
        state.SetIterationTime(longest / 1e3);
        tabs.OnHqClicked(false);
        home.world.AdvanceFor(1);
    }
    state.counters["first_ms"] = first;
}
BENCHMARK(OpenTheShop)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(20);

} // namespace
} // namespace torvane
