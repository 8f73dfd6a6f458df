/*
 * Measures what the other teams cost: making them all, looking one up with its cards, and asking
 * the backend for a page of a ranking. Loading the content and signing in happen before the timed
 * loops.
 */
#include "backend/client/LeaderboardsClient.h"
#include "backend/local/LocalBackend.h"
#include "backend/local/RivalLeague.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/World.h"

#include <benchmark/benchmark.h>

namespace torvane {
namespace {

class WorldOfTeams {
public:
    // `ServerContent` reads from the current world, so `world` has to exist and `UseContent` has
    // to run before it is made. Hence the pointer, filled here.
    WorldOfTeams() {
        UseContent(OpenContent());
        content = std::make_unique<ServerContent>();
    }

    World world;
    std::unique_ptr<ServerContent> content;
};

// Every start waits for this.
void MakeTheWorld(benchmark::State& state) {
    const WorldOfTeams teams;
    for (auto _ : state) benchmark::DoNotOptimize(RivalLeague(*teams.content));
}
BENCHMARK(MakeTheWorld)->Unit(benchmark::kMillisecond);

void MakeOneTeamsCards(benchmark::State& state) {
    const WorldOfTeams teams;
    const RivalLeague league(*teams.content);
    // The last team is the longest way for the search in `Find`.
    const std::string id = league.TeamsOn({}).back().PlayerId;
    for (auto _ : state) benchmark::DoNotOptimize(league.Find(id, {}));
}
BENCHMARK(MakeOneTeamsCards)->Unit(benchmark::kMicrosecond);

void AskForAPage(benchmark::State& state, const char* board) {
    World world;
    UseContent(OpenContent());
    const auto backend = std::make_shared<LocalBackend>();
    world.Provide<LocalBackend>(backend);
    Forget(backend->Initialize());
    // Gives the request before it time to finish, as the next step builds on it.
    world.AdvanceFor(0.1);
    Forget(backend->SignInWithDevice("phone"));
    world.AdvanceFor(0.1);
    for (auto _ : state) {
        Forget(backend->Call(LeaderboardsClient::GetBoard(board, 200, 100).request));
        backend->EndFrame();
    }
}
BENCHMARK_CAPTURE(AskForAPage, OfTheSeason, "leaderboard.Season_1")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(AskForAPage, OfAnEvent, "event.EnduranceSeries.2026-12-26")->Unit(benchmark::kMillisecond);

} // namespace
} // namespace torvane
