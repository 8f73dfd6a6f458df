#include "app/preview/SampleHome.h"
#include "engine/ui/ScriptedPlayer.h"
#include "ui/common/home/BottomPanelController.h"

#include <benchmark/benchmark.h>
#include <ctime>

namespace torvane {
namespace {

// Of the game's own thread: what else the machine does meanwhile doesn't count.
double BusyMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

// From the home into the full shop, until it stands. The longest frame of each opening counts; the first one makes all
// tiles.
void OpenTheShop(benchmark::State& state) {
    SampleHome home;
    auto& tabs = System<BottomPanelController>();
    double first = 0;
    for (auto _ : state) {
        double longest = 0;
        tabs.OnShopClicked();
        for (int i = 0; i < 60; ++i) {
            const double start = BusyMilliseconds();
            home.world.Advance(ScriptedPlayer::kFrame);
            longest = std::max(longest, BusyMilliseconds() - start);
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
