#include "backend/client/PlayerDataMicroserviceClient.h"
#include "backend/client/content/AllItemsContent.h"
#include "backend/local/LocalBackend.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/World.h"

#include <benchmark/benchmark.h>
#include <unistd.h>

namespace torvane {
namespace {

// What the frame of a save costs a player who has every card.
void SaveATeam(benchmark::State& state) {
    const auto file = std::filesystem::temp_directory_path() / ("torvane-benchmark-" + std::to_string(getpid()));
    {
        World world;
        UseContent(OpenContent());
        const auto backend = std::make_shared<LocalBackend>(file);
        world.Provide<LocalBackend>(backend);
        Forget(backend->Initialize());
        world.AdvanceFor(0.1);
        Forget(backend->SignInWithDevice("phone"));
        world.AdvanceFor(0.1);
        Inventory inventory;
        for (const auto& [id, card] : System<ContentDocuments>().All()) {
            if (!id.starts_with(AllItemsContent::kContentType)) continue;
            inventory.Data.push_back({.Id = card->Find("ID")->AsInteger<int32_t>(), .Level = 3, .Count = 40});
        }
        const std::string player = ToJson(Player()).Write();
        const std::string cards = ToJson(inventory).Write();
        for (auto _ : state) {
            Forget(backend->Call(
                PlayerDataMicroserviceClient::ReplaceOrInsertAllFromJsonCurrent(player, cards, "", "").request));
            backend->EndFrame();
        }
    }
    for (const char* part : {"", "-wal", "-shm"}) std::filesystem::remove(file.string() + part);
}
BENCHMARK(SaveATeam)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace torvane
