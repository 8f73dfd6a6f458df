/*
 * Gives tests of the player's services an in-memory backend, a loading service that answers at
 * once, and a fixture that joins both to the test's world. The constructor fills the backend with
 * a starting record. A test may change that record or the prepared answers before it calls Start,
 * which loads the player from them. Later saves come back through Call into the same backend, so
 * another Start shows what has lasted.
 */
#pragma once
#include "backend/client/BackendFixture.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "cards/items/CardServices.h"
#include "cards/items/LevelingConstants.h"
#include "core/events/EventService.h"
#include "core/scenes/SceneEvents.h"
#include "core/services/ILoadingService.h"
#include "engine/base/Log.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/TextResource.h"
#include "player/load/PlayerLoad.h"
#include "player/saving/PlayerSaver.h"

#include <gmock/gmock.h>

namespace torvane {

// Keeps what is saved, and fails when it is told to.
class SmallBackend : public TestBackend {
public:
    // The delay comes first, then the failure, and only then is the request looked at, so a failed
    // save leaves the stored data as it was. With `failures` at 2, two calls throw and the third
    // is answered. A method without a prepared answer gets the JSON text null.
    Task<std::string> Call(ServerRequest request) override {
        co_await UnscaledSeconds(delay);
        if (failures > 0) {
            --failures;
            throw std::runtime_error(problem);
        }
        if (request.method == "ReplaceOrInsertAllFromJsonCurrent") Keep(request.arguments);
        if (request.method == "FindInventory") co_return ToJson(inventory).Write();
        if (request.method == "FindTimedEvents") co_return ToJson(timedEvents).Write();
        const auto answer = answers.find(request.method);
        co_return answer == answers.end() ? "null" : answer->second;
    }

    // What is stored, to read and to change by the records of the features: `document.Part<QuestMemory>()`.
    PlayerDocument document;
    // Refers into `document` and so must be declared after it.
    User& player = document.Part<User>();
    Inventory inventory;
    TimedEvents timedEvents;
    // To all other functions, by name.
    std::map<std::string, std::string> answers;
    int saves = 0;
    double delay = 0;
    std::string problem = "no such method";

private:
    void Keep(const std::vector<std::string>& arguments) {
        // Each argument is a JSON string that itself holds JSON, hence the two parses. An empty
        // text leaves the stored part alone. The parameter hides the member `document`.
        const auto read = [&](size_t place, auto& document) {
            const std::string text = JsonValue::Parse(arguments[place]).AsText();
            if (!text.empty()) document = ParseJson<std::decay_t<decltype(document)>>(text);
        };
        ++saves;
        if (const std::string text = JsonValue::Parse(arguments[0]).AsText(); !text.empty()) {
            document.Read(JsonValue::Parse(text));
        }
        // Places 0, 1 and 3 are read, so a save must carry at least four arguments.
        read(1, inventory);
        read(3, timedEvents);
    }
};

// The callback runs inside TestNetworkAvailable, before it returns, so no test has to wait for a
// network.
class QuietLoading : public ILoadingService {
public:
    Task<bool> Load() override { co_return true; }
    void TestNetworkAvailable(std::function<void()> onAvailable) override { onAvailable(); }
    std::string GetNewTipID() override { return {}; }
};

// A player past the tutorial who has just come to the headquarters.
class PlayerTest : public testing::Test {
protected:
    PlayerTest() {
        // The content must be in use before the starting record can be loaded from it below.
        UseContent(OpenContent());
        backend = std::make_shared<SmallBackend>();
        world.Provide<BackendClient>(backend);
        const auto save = System<Resources>().Load<TextResource>("OfflineContents/startingPlayerData");
        backend->document.Read(ParseJson<PreLoadUserResponse>(FillInDates(save->text, world.clock.UtcNow())).Player);
        backend->player.PlayerId = "7";
        backend->player.TutoState = TutorialState::DONE;
        backend->inventory.Data = {{.Id = 1014, .Level = 2, .Count = 6, .IsUsed = true}, {.Id = 4003, .Level = 1}};
    }

    // Everything begins anew, as at every start.
    void Start() {
        ProvideCardServices();
        world.Provide<ILoadingService>(std::make_shared<QuietLoading>());
        const Task<> load = RunTask([this]() -> Task<> {
            co_await LoadLevelingConstants();
            co_await System<DatabaseService>().Init();
            co_await LoadPlayer({.Player = backend->document.Write()}, false);
        });
        // The load waits on the world's time, so the world moves on before the result is asked
        // for.
        world.AdvanceFor(2);
        load.Result();
    }
    // The backend has the record as it is now.
    void Keep() { backend->document.Read(player.Document.Write()); }
    void Arrive() { EventService::Raise(OnSceneLoadedEvent{}); }

    LogCapture log;
    World world;
    std::shared_ptr<SmallBackend> backend;
    // Taken from the world's services, so `world` has to stand above it.
    UserService& player = System<UserService>();
    User& user = player.User;
};

} // namespace torvane
