/*
 * Checks how server calls are repeated, given up or held back without a connection, and that
 * content reads alike online and offline. A scripted backend notes each try and fails a set number
 * of times, while the world's clock is moved by hand to let the waiting calls go on.
 */
#include "backend/client/BackendContentService.h"
#include "backend/client/BackendFixture.h"
#include "backend/client/MatchMakingMicroserviceClient.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "backend/client/TimedRacesMicroserviceClient.h"
#include "backend/client/content/CloudCodeConstantsContent.h"
#include "backend/client/content/QuestsContent.h"
#include "core/boot/IdleManager.h"
#include "engine/device/Alerts.h"
#include "engine/scene/ContentSource.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Fails as often as it is told to, then answers.
class Backend : public TestBackend {
public:
    Task<std::string> Call(ServerRequest request) override {
        // Noted before the wait and the failure, so the list counts tries and not only calls that
        // were answered.
        requests.push_back(request);
        co_await NextFrame();
        if (failures > 0) {
            --failures;
            throw std::runtime_error(problem);
        }
        co_return answer;
    }

    std::vector<ServerRequest> requests;
    std::string answer = "true";
    std::string problem = "ServiceClient timeout";
};

class Requests : public testing::Test {
protected:
    Requests() {
        UseContent(OpenContent());
        backend = std::make_shared<Backend>();
        world.Provide<BackendClient>(backend);
    }
    auto Buy() { return MSCallHelper::SecureRequest(PlayerDataMicroserviceClient::BuyTradedItem("7", "1014")); }

    // Declared before the world and so destroyed after it.
    LogCapture log;
    World world;
    std::shared_ptr<Backend> backend;
};

TEST_F(Requests, RepeatTimeoutsUnderOneId) {
    backend->failures = 4;
    const auto answer = Buy();
    world.AdvanceFor(3);
    EXPECT_EQ(answer.Result(), true);
    // Four failures and the try that succeeds.
    ASSERT_EQ(backend->requests.size(), 5u);
    EXPECT_EQ(backend->requests.front().requestId, backend->requests.back().requestId);
    EXPECT_THAT(backend->requests.front().arguments, ElementsAre(R"("7")", R"("1014")"));
}

TEST_F(Requests, TellGivingUpFromAnEmptyAnswer) {
    // The JSON text of an empty string. It must count as an answer without events, not as a
    // missing one.
    backend->answer = "\"\"";
    const auto empty = MSCallHelper::SecureRequest(TimedRacesMicroserviceClient::FindTimedEvents("7"));
    world.AdvanceFor(1);
    ASSERT_TRUE(empty.Result());
    EXPECT_TRUE(empty.Result()->timedEvents.empty());

    backend->failures = 100;
    const auto late = Buy();
    world.AdvanceFor(3);
    EXPECT_EQ(late.Result(), std::nullopt);
    // One request from the call above and five tries of this one; then it gives up without an
    // answer.
    EXPECT_EQ(backend->requests.size(), 6u);
    backend->problem = "no such method";
    const auto wrong = MSCallHelper::RequestOrEmpty(PlayerDataMicroserviceClient::BuyTradedItem("7", "1014"));
    world.AdvanceFor(3);
    // One more than before: only a timeout is repeated, though the backend would still go on
    // failing.
    EXPECT_EQ(backend->requests.size(), 7u) << "another try wouldn't help";
    EXPECT_FALSE(wrong.Result());

    backend->failures = 0;
    // The answer is a JSON string that holds JSON itself. A number stands where the events belong,
    // so reading it fails, which ends in no answer and a log entry naming the method.
    backend->answer = R"("{\"timedEvents\": 5}")";
    const auto broken = MSCallHelper::SecureRequest(TimedRacesMicroserviceClient::FindTimedEvents("7"));
    world.AdvanceFor(1);
    EXPECT_EQ(broken.Result(), std::nullopt);
    EXPECT_THAT(log.Texts(), testing::Contains(testing::HasSubstr("FindTimedEvents")));
}

TEST_F(Requests, WaitForTheConnectionBehindOneDialog) {
    const IdleManager& idle = System<IdleManager>();
    // A second hold beside the dialog's own. Closing the dialog must release only its own.
    RestartHold payment = idle.PreventRestart();
    backend->isConnected = false;
    const auto first = Buy();
    const auto second = Buy();
    world.AdvanceFor(5);
    Alerts& alerts = System<Alerts>();
    ASSERT_NE(alerts.Current(), nullptr);
    // Button 0 tries again, button 1 below quits.
    alerts.Press(0);
    world.AdvanceFor(0.5);
    EXPECT_EQ(alerts.Current(), nullptr) << "one dialog for both";
    EXPECT_TRUE(idle.IsRestartPrevented()) << "he is still in the store";
    backend->isConnected = true;
    world.AdvanceFor(2);
    EXPECT_TRUE(first.Result() && second.Result());
    // One request for each of the two purchases, sent only once the connection was back.
    EXPECT_EQ(backend->requests.size(), 2u) << "waiting makes no new calls";

    backend->isConnected = false;
    backend->failures = 1;
    const auto third = Buy();
    world.AdvanceFor(5);
    // With the payment's hold gone, only the dialog's own still prevents a restart.
    payment.reset();
    EXPECT_TRUE(idle.IsRestartPrevented()) << "the dialog still stands";
    alerts.Press(1);
    world.AdvanceFor(0.5);
    EXPECT_FALSE(idle.IsRestartPrevented());
    EXPECT_TRUE(world.IsQuitting());
    // Quitting answers the waiting call too, which ends without a result instead of hanging.
    EXPECT_EQ(third.Result(), std::nullopt);
    EXPECT_THAT(log.Texts(Log::Level::Error), IsEmpty()) << "he knows what has failed";
}

TEST_F(Requests, ContentComesAlikeFromTheBackendAndFromTheApplication) {
    BackendContentService& contents = System<BackendContentService>();
    for (const bool offline : {false, true}) {
        // Set before the calls, because each fetch chooses its source by it.
        contents.OfflineMode = offline;
        const auto quests = contents.GetContents<QuestsContent>("metadata.quests.");
        const auto constant =
            contents.GetContent<CloudCodeConstantsContent>("metadata.cloudCodeConstants.FastTrackingCostPerHour");
        const auto missing = contents.GetContent<QuestsContent>("metadata.quests.Nowhere");
        world.AdvanceFor(0.2);
        EXPECT_GT(quests.Result().size(), 20u);
        EXPECT_FALSE(constant.Result()->data.empty());
        // A document that doesn't exist is null from either source and not an exception.
        EXPECT_EQ(missing.Result(), nullptr);
    }
}

} // namespace
} // namespace torvane
