/*
 * Times two requests to the backend on this device, each together with the EndFrame that carries
 * it out. A SignedIn player is set up once per benchmark, outside the timed loop, by starting
 * tasks and advancing the world until they have had time to finish. The save runs on a file, so
 * the cost of keeping it counts; the friends' offers run on a backend without one.
 */
#include "backend/client/FriendsClient.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "backend/client/content/AllItemsContent.h"
#include "backend/local/LocalBackend.h"
#include "backend/local/ServerContent.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/World.h"

#include <benchmark/benchmark.h>
#include <unistd.h>

namespace torvane {
namespace {

// A player who has just signed in.
struct SignedIn {
    // Nobody awaits the two tasks here, so the world is advanced after each: opening gets its
    // frames before the sign-in begins.
    explicit SignedIn(const std::filesystem::path& file = {}) : backend(std::make_shared<LocalBackend>(file)) {
        UseContent(OpenContent());
        world.Provide<LocalBackend>(backend);
        Forget(backend->Initialize());
        world.AdvanceFor(0.1);
        Forget(backend->SignInWithDevice("phone"));
        world.AdvanceFor(0.1);
    }

    World world;
    std::shared_ptr<LocalBackend> backend;
};

// What the frame of a save costs a player who has every card.
void SaveATeam(benchmark::State& state) {
    // The process id keeps two benchmark runs at the same time from sharing one file.
    const auto file = std::filesystem::temp_directory_path() / ("torvane-benchmark-" + std::to_string(getpid()));
    {
        const SignedIn player(file);
        Inventory inventory;
        for (const auto& [id, card] : System<ContentDocuments>().All()) {
            // All() holds other content as well, and only documents of this type are cards with an
            // ID to own.
            if (!id.starts_with(AllItemsContent::kContentType)) continue;
            inventory.Data.push_back({.Id = card->Find("ID")->AsInteger<int32_t>(), .Level = 3, .Count = 40});
        }
        const auto start = ParseJson<PreLoadUserResponse>(ServerContent::ReadText("startingPlayerData"));
        const std::string record = start.Player.Write();
        const std::string cards = ToJson(inventory).Write();
        for (auto _ : state) {
            // The call is only queued here and its answer dropped; EndFrame below does the work
            // that is measured.
            Forget(player.backend->Call(
                PlayerDataMicroserviceClient::ReplaceOrInsertAllFromJsonCurrent(record, cards, "", "").request));
            player.backend->EndFrame();
        }
    }
    // The player has left his scope by now, so the database is closed before it and its two
    // companion files are deleted.
    for (const char* part : {"", "-wal", "-shm"}) std::filesystem::remove(file.string() + part);
}
BENCHMARK(SaveATeam)->Unit(benchmark::kMillisecond);

// What twenty friends have to spare.
void OffersOfFriends(benchmark::State& state) {
    SignedIn player;
    for (int team = 700001; team <= 700020; ++team) {
        Forget(player.backend->Call(FriendsClient::SendInvite(std::to_string(team)).request));
    }
    player.world.AdvanceFor(0.1);
    // The invites have gone out in the frames before. The clock then jumps eleven minutes and more
    // frames run, so that the backend can deal with them before the timing begins.
    player.world.clock.SetUtcNow(player.world.clock.UtcNow() + std::chrono::minutes{11});
    player.world.AdvanceFor(0.1);
    for (auto _ : state) {
        Forget(player.backend->Call(PlayerDataMicroserviceClient::GetFriendsUserTradeITems("").request));
        player.backend->EndFrame();
    }
}
BENCHMARK(OffersOfFriends)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace torvane
