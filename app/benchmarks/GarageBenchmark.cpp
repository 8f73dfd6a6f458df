#include "app/benchmarks/BusyTime.h"
#include "app/preview/PlayerAtHome.h"
#include "app/preview/SampleFriends.h"
#include "core/events/EventService.h"
#include "engine/platform/Display.h"
#include "engine/render/Renderer.h"
#include "engine/ui/ScriptedPlayer.h"
#include "garage/rules/GarageRequests.h"
#include "garage/screens/liveries/CustomizationManager.h"
#include "garage/screens/workshop/WorkshopUI.h"
#include "ui/common/home/BottomPanelController.h"

#include <benchmark/benchmark.h>
#include <set>

namespace torvane {
namespace {

// The sample player at home, drawn or not. He has more cars than the garage holds.
struct Home : PlayerAtHome {
    explicit Home(bool isDrawn) : PlayerAtHome({.size = {540, 1170}}) {
        EnsureDisplay();
        if (isDrawn) renderer.emplace(nullptr, world.screen.Size());
        for (int i = 0; i < 200; ++i) Play();
    }
    void Play() {
        world.Advance(1.0 / 60);
        if (renderer) renderer->Draw(world);
    }

    void PlayTimed(const std::function<void()>& tap = {}) {
        const double start = BusyTime();
        if (tap) tap();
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
    System<GarageManager>().CarToShow = System<GarageManager>().CarsAtHome().front();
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

// Of the pictures that are shown there now, in megabytes.
double PictureMemory(const SceneObject& list) {
    std::set<std::shared_ptr<const Picture>> pictures;
    for (const Image* image : list.GetAllBelow<Image>()) {
        if (image->picture) pictures.insert(image->picture);
    }
    double pixels = 0;
    for (const auto& picture : pictures) pixels += picture->Width() * picture->Height();
    return pixels * 4e-6;
}

// From one end of a department to the other and back, as fast as a finger flicks. Its first frame makes all cards.
void ScrollThrough(benchmark::State& state, OnWorkshopWanted::View view) {
    Home home(true);
    for (const auto& car : System<DatabaseService>().GetAllCars()) System<GarageManager>().ObtainCar(car->Id());
    // Until that is saved.
    for (int i = 0; i < 300; ++i) home.Play();
    home.longest = 0;
    home.PlayTimed([view] { EventService::Raise(OnWorkshopWanted{view}); });
    state.counters["first frame in ms"] = std::exchange(home.longest, 0);
    auto& cards = *home.world.Find<CategoryGrid>()->Object().Get<ScrollView>();
    constexpr int kFrames = 30;
    double memory = 0;
    for (auto _ : state) {
        for (int i = 0; i <= 2 * kFrames; ++i) {
            cards.SetVerticalPosition(std::abs(1 - static_cast<float>(i) / kFrames));
            home.PlayTimed();
            memory = std::max(memory, PictureMemory(cards.Object()));
        }
    }
    state.counters["longest frame in ms"] = home.longest;
    state.counters["pictures in MB"] = memory;
}
BENCHMARK_CAPTURE(ScrollThrough, Cars, OnWorkshopWanted::View::Cars)->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ScrollThrough, Drivers, OnWorkshopWanted::View::Drivers)
    ->Iterations(5)
    ->Unit(benchmark::kMillisecond);

// What twenty friends offer, seen, left and seen again: only the first time makes tiles.
void OpenTrades(benchmark::State& state) {
    Home home(true);
    BeginCollecting();
    MakeFriends(home.world, 20);
    System<BottomPanelController>().OnWorkshopClicked(true);
    for (int i = 0; i < 60; ++i) home.Play();
    WorkshopViews& views = *home.world.Find<WorkshopViews>();
    const auto open = [&] {
        home.PlayTimed([&] { views.ShowTrades(); });
        for (int i = 0; i < 60; ++i) home.PlayTimed();
    };
    open();
    state.counters["longest frame of the first time in ms"] = std::exchange(home.longest, 0);
    for (auto _ : state) {
        views.Show(WorkshopViews::View::Podium);
        for (int i = 0; i < 30; ++i) home.Play();
        open();
    }
    state.counters["longest frame in ms"] = home.longest;
}
BENCHMARK(OpenTrades)->Iterations(5)->Unit(benchmark::kMillisecond);

// All cars in the strip over the tabs, class by class.
void OpenStrip(benchmark::State& state) {
    Home home(true);
    for (const auto& car : System<DatabaseService>().GetAllCars()) System<GarageManager>().ObtainCar(car->Id());
    System<GarageManager>().CarToShow = System<GarageManager>().CarsAtHome().front();
    System<BottomPanelController>().OnWorkshopClicked(true);
    for (int i = 0; i < 300; ++i) home.Play();
    WorkshopUI& shop = System<WorkshopUI>();
    const auto open = [&] {
        home.PlayTimed([&] { shop.ShowCarStrip(); });
        for (const auto& tab : shop.strip->buttons) {
            home.PlayTimed([&] { tab->Click(); });
            for (int i = 0; i < 20; ++i) home.PlayTimed();
        }
        shop.strip->Hide();
        for (int i = 0; i < 30; ++i) home.Play();
    };
    open();
    state.counters["longest frame of the first time in ms"] = std::exchange(home.longest, 0);
    for (auto _ : state) open();
    state.counters["longest frame in ms"] = home.longest;
}
BENCHMARK(OpenStrip)->Iterations(5)->Unit(benchmark::kMillisecond);

// While he dresses the car in the middle, the next one of the ring takes its place.
void NextInTheRing(benchmark::State& state) {
    Home home(true);
    ScriptedPlayer player;
    player.Press("EquippedCar");
    player.Press("Selection/PaintButton");
    for (int i = 0; i < 60; ++i) home.Play();
    for (auto _ : state) {
        System<CustomizationManager>().ShowNextCar();
        for (int i = 0; i < 40; ++i) home.PlayTimed();
    }
    state.counters["longest frame in ms"] = home.longest;
}
BENCHMARK(NextInTheRing)->Iterations(12)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace torvane
