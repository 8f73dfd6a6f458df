/*
 * Gives each test an empty folder and a player who is signed in to a LocalBackend that keeps its
 * game there. Start can be repeated to play a restart on the same file. Wait drives a task by
 * advancing the world, and the helpers for loading and saving build on Ask, which sends a request
 * through it.
 */
#pragma once
#include "backend/client/MSCallHelper.h"
#include "backend/client/MatchMakingMicroserviceClient.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "backend/local/LocalBackend.h"
#include "backend/local/StoredPlayer.h"
#include "engine/base/Log.h"
#include "engine/platform/ContentFiles.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/World.h"

#include <gmock/gmock.h>

namespace torvane {

// One start of the game after the other on the same file, as the backend sees them.
class LocalBackendTest : public testing::Test {
protected:
    using Match = MatchMakingMicroserviceClient;
    using Records = PlayerDataMicroserviceClient;

    LocalBackendTest() {
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        Start();
    }
    ~LocalBackendTest() override {
        world.reset();
        std::filesystem::remove_all(folder);
    }

    void Start(const char* device = "phone") {
        Wait(Open());
        Wait(backend->SignInWithDevice(device));
    }
    Task<> Open() {
        // The previous run ends first, so that two backends don't have the file open at once.
        // Initialize is returned unfinished, which lets a test answer the player's questions
        // before it is done.
        End();
        world = std::make_unique<World>();
        UseContent(OpenContent());
        backend = std::make_shared<LocalBackend>(folder / "game");
        world->Provide<LocalBackend>(backend);
        world->Provide<BackendClient>(backend);
        return backend->Initialize();
    }
    void End() {
        // The world shares ownership of the backend, so the file is closed only once both pointers
        // are gone.
        world.reset();
        backend.reset();
    }
    template <class T>
    T Wait(Task<T> task) {
        // At most 1000 steps of 0.1, so 100 seconds of game time; a task that never ends can't
        // hang the test.
        for (int i = 0; i < 1000 && !task.IsDone(); ++i) world->Advance(0.1);
        return task.Result();
    }
    template <class T>
    T Ask(ServerCall<T> call) {
        // A request that was given up has no value, and value() then throws, which fails the test
        // at the place of the request.
        return Wait(MSCallHelper::SecureRequest(std::move(call))).value();
    }
    StoredPlayer Load() {
        // Until the first Save this is the starting player, who isn't stored yet.
        return FromJson<StoredPlayer>(Ask(Records::PreLoadUserFromBmb("ANDROID", "phone", "", "")).Player);
    }
    void Save(const StoredPlayer& player) { Ask(Records::ReplaceOrInsertUserFromJsonCurrent(ToJson(player).Write())); }
    void Own(std::vector<ItemStruct> cards) {
        // Replaces the whole inventory rather than adding to it.
        Ask(Records::ReplaceOrInsertInventoryFromJsonCurrent(ToJson(Inventory{.Data = std::move(cards)}).Write()));
    }

    LogCapture log;
    std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("torvane_backend_" + std::to_string(getpid()));
    std::unique_ptr<World> world;
    std::shared_ptr<LocalBackend> backend;
};

} // namespace torvane
