#include "app/preview/SampleHome.h"
#include "engine/platform/Display.h"
#include "engine/render/Renderer.h"
#include "garage/screens/WorkshopUI.h"
#include "ui/common/home/BottomPanelController.h"

#include <benchmark/benchmark.h>
#include <ctime>

namespace torvane {
namespace {

// Of the game's own thread, in milliseconds: what the machine draws without a graphics card doesn't count.
double BusyTime() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

// The sample player at home, drawn or not. He has more cars than the garage holds.
struct Home : SampleHome {
    explicit Home(bool isDrawn) : SampleHome({540, 1170}) {
        EnsureDisplay();
        if (isDrawn) renderer.emplace(nullptr, world.screen.Size());
        for (int i = 0; i < 200; ++i) Play();
    }
    void Play() {
        world.Advance(1.0 / 60);
        if (renderer) renderer->Draw(world);
    }

    void PlayTimed() {
        const double start = BusyTime();
        Play();
        longest = std::max(longest, BusyTime() - start);
    }

    std::optional<Renderer> renderer;
    double longest = 0;
};

// A frame of the home with nine cars. A player who does nothing for much longer finds the game at its start.
void NineCarsAtHome(benchmark::State& state) {
    Home home(state.range(0) != 0);
    for (auto _ : state) home.PlayTimed();
    state.counters["longest frame in ms"] = home.longest;
}
BENCHMARK(NineCarsAtHome)->Arg(0)->Arg(1)->Iterations(600)->Unit(benchmark::kMillisecond)->UseRealTime();

// In the car shop on to the next car and back, frame by frame: the longest one counts.
void NextCar(benchmark::State& state) {
    Home home(true);
    System<BottomPanelController>().OnWorkshopClicked(true);
    for (int i = 0; i < 60; ++i) home.Play();
    WorkshopUI& shop = System<WorkshopUI>();
    for (auto _ : state) {
        shop.NextCar();
        for (int i = 0; i < 40; ++i) home.PlayTimed();
    }
    state.counters["longest frame in ms"] = home.longest;
}
BENCHMARK(NextCar)->Iterations(12)->Unit(benchmark::kMillisecond)->UseRealTime();

} // namespace
} // namespace torvane
