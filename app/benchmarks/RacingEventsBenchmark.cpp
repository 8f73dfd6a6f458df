/*
 * Measures how long the longest frame takes when an event, its ranking or its results open.
 * Weekend moves the clock into the event, loads it and gives the player a score. Measure then
 * times each opening together with the 30 frames after it, and the benchmarks close the screen
 * again outside that time.
 */
#include "app/preview/PlayerAtHome.h"
#include "core/time/GameClock.h"
#include "events/rules/RacingEventService.h"
#include "events/screens/racing/RacingEventPanel.h"
#include "events/screens/racing/WeeklyEventResults.h"

#include <benchmark/benchmark.h>

namespace torvane {
namespace {

using std::chrono::days;

// The sample player at home during a weekend of races, of which he has driven one.
class Weekend {
public:
    Weekend() {
        // The clock moves before GameClock starts and the events load, so both begin on the later
        // day.
        m_home.world.clock.SetUtcNow(m_home.world.clock.UtcNow() + days{5});
        System<GameClock>().Start();
        // Nobody waits for the load; the second played after it gives it time to end. The event
        // and its first race must be there by then, as both are used at once.
        Forget(System<RacingEventService>().Load());
        m_home.world.AdvanceFor(1);
        event = System<RacingEventService>().GetMainEvent();
        System<RacingEventService>().SetScoreInEvent(event->Races.front(), 40, std::chrono::minutes{31});
        m_home.world.AdvanceFor(1);
        // Fetched again, so that the screens are opened with the event as it stands after the
        // score.
        event = System<RacingEventService>().GetMainEvent();
    }

    // The longest frame of the first half second counts, with the call that opens the screen.
    double Measure(const std::function<void()>& open) {
        constexpr int kFrames = 30;
        double longest = 0;
        for (int frame = 0; frame < kFrames; ++frame) {
            const auto start = std::chrono::steady_clock::now();
            if (frame == 0) open();
            m_home.world.Advance(1.0 / 60);
            // In seconds, as SetIterationTime takes them, so the callers don't divide.
            longest =
                std::max(longest, std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        }
        return longest;
    }

    std::shared_ptr<const RacingEvents::RacingEvent> event;

private:
    PlayerAtHome m_home{{.size = {540, 1170}}};
};

void OpenAnEvent(benchmark::State& state) {
    Weekend weekend;
    RacingEventPanel& panel = System<RacingEventPanel>();
    for (auto _ : state) {
        state.SetIterationTime(weekend.Measure([&] { panel.Open(weekend.event); }));
        panel.Close();
    }
}
BENCHMARK(OpenAnEvent)->Unit(benchmark::kMillisecond)->UseManualTime();

void OpenAnEventsRanking(benchmark::State& state) {
    Weekend weekend;
    RacingEventPanel& panel = System<RacingEventPanel>();
    // Opened once ahead of the loop: each iteration goes only from the panel to the ranking, and
    // Back returns to the panel.
    panel.Open(weekend.event);
    for (auto _ : state) {
        state.SetIterationTime(weekend.Measure([&] { panel.OpenLeaderboard(); }));
        panel.Back();
    }
}
BENCHMARK(OpenAnEventsRanking)->Unit(benchmark::kMillisecond)->UseManualTime();

void OpenAnEventsResults(benchmark::State& state) {
    Weekend weekend;
    WeeklyEventResults& results = System<WeeklyEventResults>();
    for (auto _ : state) {
        state.SetIterationTime(weekend.Measure([&] { results.Open(weekend.event); }));
        results.Close();
    }
}
BENCHMARK(OpenAnEventsResults)->Unit(benchmark::kMillisecond)->UseManualTime();

} // namespace
} // namespace torvane
