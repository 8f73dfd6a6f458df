/*
 * Times the frame in which a milestone track or the race pass opens over the home. An iteration
 * raises the request, advances the world once and draws the interface; closing follows with the
 * timer paused. The benchmark's own time averages all openings, while the counter longest_ms keeps
 * the slowest one.
 */
#include "app/preview/PlayerAtHome.h"
#include "app/preview/SampleGame.h"
#include "core/events/EventService.h"
#include "engine/scene/Template.h"
#include "engine/ui/UserInterface.h"
#include "player/progress/LeagueMilestones.h"
#include "progression/rules/ProgressionRequests.h"
#include "progression/screens/pass/RacePassManager.h"
#include "progression/screens/tracks/MilestoneTrack.h"

#include <benchmark/benchmark.h>
#include <chrono>

namespace torvane {
namespace {

// The frame in which a track opens over the home.
void TrackOpens(benchmark::State& state, EResourcesType type, int32_t leaguePoints) {
    SampleGame game;
    game.world.screen.Resize({1126, 2436});
    System<UserService>().User.SetLeaguePoints(leaguePoints);
    // A home of nothing but a canvas with the tracks, so the rest of the real home adds nothing to
    // the time. The frame after it lets the tracks come up before the first request.
    Copy(Template("Home", "<Canvas name='Home'><Copy name='Tracks' of='Prefabs/HQ/Tracks'/></Canvas>"));
    game.world.Advance(0.02);
    std::chrono::duration<double, std::milli> longest{};
    for (auto _ : state) {
        const auto begin = std::chrono::steady_clock::now();
        EventService::Raise(OnTrackWanted{type});
        game.world.Advance(0.02);
        System<UserInterface>().Draw();
        state.PauseTiming();
        longest = std::max<decltype(longest)>(longest, std::chrono::steady_clock::now() - begin);
        // Takes the first track found, so the template above must have supplied at least one.
        game.world.FindAll<MilestoneTrack>().front()->Close();
        // One frame for the closing, so that the next request meets a closed track.
        game.world.Advance(0.02);
        state.ResumeTiming();
    }
    // The first time costs the most: layouts and fonts are read then.
    state.counters["longest_ms"] = longest.count();
}
// League points are 0 here, as this case opens the track of XP; the two below differ only in the
// points, 100 against 6400.
BENCHMARK_CAPTURE(TrackOpens, Levels, EResourcesType::XP, 0)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(TrackOpens, LowestLeague, EResourcesType::Cups, 100)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(TrackOpens, HighestLeague, EResourcesType::Cups, 6400)->Unit(benchmark::kMicrosecond);

// The frame in which the race pass opens, with all of its rewards.
void PassOpens(benchmark::State& state) {
    PlayerAtHome home;
    std::chrono::duration<double, std::milli> longest{};
    for (auto _ : state) {
        const auto begin = std::chrono::steady_clock::now();
        EventService::Raise(OnRacePassWanted{});
        home.world.Advance(0.02);
        System<UserInterface>().Draw();
        state.PauseTiming();
        longest = std::max<decltype(longest)>(longest, std::chrono::steady_clock::now() - begin);
        // Closed off the clock, or later iterations would ask for a pass that is already open.
        System<RacePassManager>().Close();
        home.world.Advance(0.02);
        state.ResumeTiming();
    }
    // The first time its rows are made.
    state.counters["longest_ms"] = longest.count();
}
BENCHMARK(PassOpens)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace torvane
