/*
 * Measures how smoothly the gift screens open and how long a frame takes while the wheel turns. A
 * benchmark builds a Visit, which owns the world, raises an event that asks for a screen, then
 * plays frames until a control has no obstacle. The opening benchmarks report their longest frame
 * by hand, as one long frame is what a player feels, while the turning wheel is timed by the
 * library around PlayFrame.
 */
#include "app/preview/SampleHome.h"
#include "core/events/EventService.h"
#include "engine/platform/Display.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/ScriptedPlayer.h"
#include "player/time/DailyGift.h"
#include "ui/common/home/HomeEvents.h"

#include <benchmark/benchmark.h>
#include <chrono>

namespace torvane {
namespace {

constexpr double kFrame = 1.0 / 60;

// The player goes to the day's gifts on his phone.
class Visit {
public:
    Visit() {
        EnsureDisplay();
        m_renderer = std::make_unique<Renderer>(nullptr, m_home.world.screen.Size());
        m_renderer->SetPatience(false);
        System<UserService>().User.GiftDays = {};
        System<DailyGift>().Arrive();
    }

    // In milliseconds, without drawing.
    double PlayFrame() {
        const auto start = std::chrono::steady_clock::now();
        m_home.world.Advance(kFrame);
        return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
    }
    // The longest one until that control can be pressed.
    double LongestUntil(std::string_view control) {
        // Drawing stays outside of the measured time. The result is 0 if the control is free at
        // once, and as nothing limits the frames, the control has to come free in the end.
        double longest = 0;
        while (!m_player.Obstacle(control).empty()) {
            longest = std::max(longest, PlayFrame());
            m_renderer->Draw(m_home.world);
        }
        return longest;
    }
    void Press(std::string_view control) { m_player.Press(control); }
    // The press is not released, so the pedal is still down in the frames that are measured
    // afterwards.
    void HoldPedal() {
        m_home.world.input.Press(m_home.world.FindObject("Pedal")->Get<Rectangle>()->ScreenRect().Center());
        m_home.world.AdvanceFor(2, kFrame);
    }

private:
    // Declared first, as the renderer's size and the systems used in the constructor come from its
    // world.
    SampleHome m_home{{540, 1170}};
    std::unique_ptr<Renderer> m_renderer;
    ScriptedPlayer m_player;
};

template <class Wish>
void Open(benchmark::State& state, std::string_view control, std::string_view wayOut) {
    Visit visit;
    for (auto _ : state) {
        EventService::Raise(Wish{});
        // The library wants seconds: a longest frame of 25 ms is handed over as 0.025.
        state.SetIterationTime(visit.LongestUntil(control) / 1000);
        visit.Press(wayOut);
        // Back at home before the next round raises its event. What this way takes is thrown away.
        visit.LongestUntil("PlayButton");
    }
}
void OpenTheWheel(benchmark::State& state) { Open<OnWheelWanted>(state, "Pedal", "WheelScreen/Quit"); }
BENCHMARK(OpenTheWheel)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);
void OpenToday(benchmark::State& state) { Open<OnTodayWanted>(state, "DailyRaces/Back", "DailyRaces/Back"); }
BENCHMARK(OpenToday)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);

void TheWheelTurns(benchmark::State& state) {
    Visit visit;
    EventService::Raise(OnWheelWanted{});
    visit.LongestUntil("Pedal");
    visit.HoldPedal();
    for (auto _ : state) visit.PlayFrame();
}
BENCHMARK(TheWheelTurns)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace torvane
