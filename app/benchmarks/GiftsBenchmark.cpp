/*
 * Times how long the gift screens take to open and what a frame costs while the wheel is in use,
 * leaving out the drawing. Open takes a Visit into a screen and back once for a counter, then
 * again in each iteration, so the first opening stays apart from the later ones. A Visit plays
 * each frame under the clock and draws it outside, until a named control can be pressed.
 */
#include "app/benchmarks/BusyTime.h"
#include "app/preview/PlayerAtHome.h"
#include "core/events/EventService.h"
#include "engine/platform/Display.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/ScriptedPlayer.h"
#include "events/rules/EventRequests.h"
#include "player/time/GiftMemory.h"
#include "player/time/TodaysGift.h"

#include <benchmark/benchmark.h>
#include <functional>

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
        System<UserService>().Part<GiftMemory>().GiftDays = {};
        System<TodaysGift>().Arrive();
    }

    // In milliseconds, without drawing. What the player has tapped on works within it.
    double PlayFrame(const std::function<void()>& tap = {}) {
        const double start = BusyTime();
        if (tap) tap();
        m_home.world.Advance(kFrame);
        return BusyTime() - start;
    }
    // The longest one of the way there: until that control could be pressed for half a second.
    double GoTo(std::string_view control, const std::function<void()>& tap = {}) {
        double longest = PlayFrame(tap);
        // free counts the frames in a row in which the control can be pressed: 30 frames of 1/60 s
        // are the half second. If it can't be pressed after 10 good frames, the count starts again
        // at 0.
        for (int free = 0; free < 30; free = m_player.CanPress(control) ? free + 1 : 0) {
            // Drawn between two measured frames, so its cost never enters longest.
            m_renderer->Draw(m_home.world);
            longest = std::max(longest, PlayFrame());
        }
        return longest;
    }
    void Press(std::string_view control) { m_player.Press(control); }
    void HoldPedal() {
        // No release follows, so the pedal is still held when the caller's measured frames begin
        // two seconds later.
        m_home.world.input.Press(m_home.world.FindObject("Pedal")->Get<Rectangle>()->ScreenRect().Center());
        m_home.world.AdvanceFor(2, kFrame);
    }

private:
    PlayerAtHome m_home{{.size = {540, 1170}}};
    std::unique_ptr<Renderer> m_renderer;
    ScriptedPlayer m_player;
};

template <class Wish>
void Open(benchmark::State& state, std::string_view control, std::string_view wayOut) {
    Visit visit;
    const auto open = [&] { return visit.GoTo(control, [] { EventService::Raise(Wish{}); }); };
    const auto leave = [&] {
        visit.Press(wayOut);
        visit.GoTo("PlayButton");
    };
    state.counters["first time in ms"] = open();
    leave();
    for (auto _ : state) {
        // Manual time is given in seconds, so 12 ms are handed over as 0.012.
        state.SetIterationTime(open() / 1000);
        leave();
    }
}
void OpenTheWheel(benchmark::State& state) { Open<OnWheelWanted>(state, "Pedal", "WheelScreen/Quit"); }
BENCHMARK(OpenTheWheel)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);
// The button that leads out also tells that the screen is ready.
void OpenToday(benchmark::State& state) { Open<OnTodayWanted>(state, "DailyRaces/Back", "DailyRaces/Back"); }
BENCHMARK(OpenToday)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);

void TheWheelTurns(benchmark::State& state) {
    Visit visit;
    visit.GoTo("Pedal", [] { EventService::Raise(OnWheelWanted{}); });
    visit.HoldPedal();
    for (auto _ : state) visit.PlayFrame();
}
BENCHMARK(TheWheelTurns)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace torvane
