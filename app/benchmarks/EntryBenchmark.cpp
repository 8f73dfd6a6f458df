/*
 * Times three moments around a race: the opening of the race choice, the opening of the result and
 * the making of six opposing teams. The screens are hidden or destroyed with the clock stopped, so
 * that the next round can open them again. Their timed part ends with drawing the user interface,
 * while the teams are computed without a frame.
 */
#include "app/preview/SampleGame.h"
#include "backend/local/RivalLeague.h"
#include "core/events/EventService.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/ui/UserInterface.h"
#include "race/entry/screens/RaceChoicePanel.h"
#include "race/model/OpponentTeams.h"
#include "race/model/RaceFlowEvents.h"
#include "race/model/RaceModel.h"

#include <benchmark/benchmark.h>

namespace torvane {
namespace {

// The frame in which the race choice opens over the home.
void RaceChoiceOpens(benchmark::State& state) {
    SampleGame game;
    game.world.screen.Resize({1126, 2436});
    auto& choice = *Copy(*System<Resources>().Load<Template>("Prefabs/RaceEntry/RaceChoice")).Get<RaceChoicePanel>();
    for (auto _ : state) {
        state.PauseTiming();
        // The same panel serves all rounds, so it is hidden for a frame first; otherwise Open
        // would find it still open from the round before.
        choice.Object().SetActive(false);
        game.world.Advance(0.02);
        state.ResumeTiming();
        choice.Open();
        game.world.Advance(0.02);
        System<UserInterface>().Draw();
    }
}
BENCHMARK(RaceChoiceOpens)->Unit(benchmark::kMicrosecond);

// The frame in which a race's result opens, with all rows and tabs.
void ResultOpens(benchmark::State& state) {
    SampleGame game;
    game.world.screen.Resize({1126, 2436});
    RaceModel& race = System<RaceModel>();
    race.outcome = TellOutcome(race);
    const auto results = System<Resources>().Load<Template>("Prefabs/RaceEntry/RaceResults");
    for (auto _ : state) {
        state.PauseTiming();
        SceneObject& result = Copy(*results);
        // The new copy gets a frame before the event and outside the clock, so that the copying
        // isn't measured.
        game.world.Advance(0.02);
        state.ResumeTiming();
        EventService::Raise(OnRaceCompleted{});
        game.world.Advance(0.02);
        System<UserInterface>().Draw();
        state.PauseTiming();
        Destroy(result);
        game.world.AdvanceFor(1);
        state.ResumeTiming();
    }
}
BENCHMARK(ResultOpens)->Unit(benchmark::kMicrosecond);

// All that the search for opponents computes once they have answered.
void SixOpponentsArrive(benchmark::State& state) {
    SampleGame game;
    const ServerContent content;
    const RivalLeague league(content);
    const RivalLeague::Day today{};
    const std::vector<SmallPlayerDataStruct> all = league.TeamsOn(today);
    for (auto _ : state) {
        const OpponentTeams maker(2, 0, game.world.random);
        std::vector<RacePlayer> teams;
        // Takes the teams at 0, 4 and so on up to 20, so the league must have at least 21 of them.
        for (size_t i = 0; i < 6; ++i) teams.push_back(maker.Make(*league.Find(all[i * 4].PlayerId, today)));
        VaryLiveries(teams, teams.front().Id, false, game.world.random);
        // Keeps the compiler from dropping the work, since nothing else reads the finished teams.
        benchmark::DoNotOptimize(teams);
    }
}
BENCHMARK(SixOpponentsArrive)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace torvane
