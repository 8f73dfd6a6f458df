#pragma once
#include "backend/client/BackendClient.h"
#include "backend/local/DocumentStore.h"
#include "backend/local/RivalLeague.h"
#include "backend/local/ServerContext.h"
#include "engine/scene/System.h"
#include "engine/scene/WorldSystem.h"

#include <deque>

namespace torvane {

// Plays the hosted backend on this device, so that one player can play alone and keeps everything. What the game asks
// for in one frame is done together at its end, and what that changes is kept together or not at all.
class LocalBackend : public BackendClient, public WorldSystem {
public:
    // What tests let go wrong with the next calls.
    struct Faults {
        bool isOffline = false;
        // Calls that fail before they do anything.
        int failures = 0;
        // Calls that do their work and then lose the answer.
        int lostAnswers = 0;
        std::string problem = "ServiceClient timeout";
        // Seconds until an answer arrives; the work is done at once.
        double delay = 0;
    };

    // Without a file everything is forgotten with the game.
    explicit LocalBackend(std::filesystem::path file = {}) : m_file(std::move(file)) {}

    // Asks the player what to do when his game can't be opened: it never begins anew by itself.
    Task<> Initialize() override;
    int64_t PlayerId() const override;
    bool IsConnected() const override { return !faults.isOffline; }
    Task<> SignInWithDevice(std::string deviceId) override;
    Task<> ForgetDevice() override;
    Task<std::vector<OutsideAccount::Kind>> GetOutsideAccounts() override;
    Task<OutsideAccountOwner> FindOwner(OutsideAccount account) override;
    Task<> AddOutsideAccount(OutsideAccount account) override;
    Task<> RemoveOutsideAccount(OutsideAccount account) override;
    Task<> SignInWithOutsideAccount(OutsideAccount account) override;
    // There is only this one.
    Task<> ChangeRealm(std::string, std::string) override { co_await NextFrame(); }
    Task<std::map<std::string, int32_t>> GetCurrencies() override;
    Task<std::string> Call(ServerRequest request) override;
    Task<std::vector<std::string>> FindContentIds(std::string type) override;
    Task<std::shared_ptr<const JsonValue>> GetContent(std::string id) override;

    void EndFrame() override;

    Faults faults;

private:
    struct Waiting {
        ServerRequest request;
        Answer<std::string> answer;
        std::string result;
        std::exception_ptr failure;
        double answerTime = 0;
    };

    struct OpeningProblem {
        std::string reason;
        bool isDamaged = false;
    };

    std::optional<OpeningProblem> OpenStore();
    Task<> Solve(OpeningProblem problem);
    void CheckConnection() const;
    std::string SessionPlayer() const;
    void SetDamagedStoreAside() const;
    void RunCalls();
    void Run(Waiting& call);
    // Other teams answer the player while he plays.
    void WatchFriends();
    void LookAtFriends();
    ServerContext MakeContext(std::string player, std::string requestId = {});
    std::string Execute(const ServerRequest& request);
    void Reply(Waiting& call);

    std::filesystem::path m_file;
    std::unique_ptr<DocumentStore> m_store;
    std::vector<Waiting> m_calls;
    std::deque<Waiting> m_answered;
    std::unique_ptr<ServerContent> m_content;
    std::unique_ptr<RivalLeague> m_league;
    Random m_random;
    double m_nextLookAtFriends = 0;
    bool m_haveFriendsChanged = false;
};

} // namespace torvane
