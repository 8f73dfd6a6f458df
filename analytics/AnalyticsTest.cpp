#include "analytics/AnalyticsService.h"
#include "analytics/DeviceService.h"
#include "analytics/StoreService.h"
#include "backend/client/MSCallHelper.h"
#include "core/events/ScreenEvents.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/SystemActions.h"
#include "player/PlayerFixture.h"

namespace torvane {
namespace {

using testing::ElementsAre;

class Analytics : public PlayerTest {
protected:
    std::vector<std::string> Sent() {
        std::vector<std::string> names;
        for (const AnalyticsClient::Event& event : client.events) names.push_back(event.name);
        return names;
    }

    AnalyticsService& analytics = System<AnalyticsService>();
    AnalyticsClient& client = System<AnalyticsClient>();
};

TEST_F(Analytics, EventsWaitForTheClient) {
    analytics.RecordEvent("tuto_ACCEPT_TERMS");
    analytics.RecordEvent("On_Boarding_step");
    analytics.RecordEvent("on_boarding_end");
    user.Level = 3;
    analytics.RecordEvent(TRVGameEvent("level_up").AddParam(Attribute::PlayerLevel));
    user.Level = 4;
    client.needsConsent = true;
    System<SystemActions>().advertisingId = "ABC-1";
    Forget(analytics.InitializeAnalytics());
    world.AdvanceFor(3);
    EXPECT_THAT(Sent(), ElementsAre()) << "the environment is still unknown";
    analytics.Environment = "PREVIEW";
    world.AdvanceFor(1);
    EXPECT_EQ(client.environment, "development");
    EXPECT_EQ(client.userId, "abc-1");
    EXPECT_TRUE(client.hasConsent);
    EXPECT_THAT(Sent(), ElementsAre("level_up", "tuto_ACCEPT_TERMS", "on_boarding_end"));
    EXPECT_EQ(client.events[0].attributes, (JsonValue::Object{{"player_level", 3}})) << "as it was when it happened";
    analytics.RecordEvent("tot_7");
    analytics.RecordEvent("race_pass_completed");
    EXPECT_EQ(Sent().back(), "race_pass_completed");
    System<MSCallHelper>().retried("Draw");
    EXPECT_EQ(Sent().back(), "timeout");
}

TEST_F(Analytics, WithoutConfigurationTheGameIsLive) {
    Forget(analytics.InitializeAnalytics());
    world.AdvanceFor(11);
    EXPECT_EQ(client.environment, "live");
}

TEST_F(Analytics, EventsDescribeThePlayer) {
    Start();
    user.username = "Apex";
    const TRVGameEvent event =
        TRVGameEvent("x").AddParams({Attribute::PlayerAttributes, Attribute::TotalCars, Attribute::TotalCards});
    std::vector<std::string> keys;
    for (const auto& [key, value] : event.attributes) keys.push_back(key);
    EXPECT_THAT(keys, ElementsAre("player_level", "player_league", "player_division", "player_name", "store_name",
                                  "isVip", "owned_cars", "total_cards_owned"));
    EXPECT_EQ(event.attributes[3].second.AsText(), "Apex");
    EXPECT_EQ(event.attributes[6].second.AsInteger<int>(), 1);
}

TEST_F(Analytics, TheStoreIsToldByTheApplicationsId) {
    std::string& id = System<DeviceInfo>().applicationId;
    for (const auto& [application, store] : std::vector<std::pair<const char*, const char*>>{
             {"com.VXM.TRV", "GooglePlay"}, {"com.VXM.TRV.gs", "Samsung"}, {"com.VXM.TRV.VIVAZE", "GooglePlay"}}) {
        id = application;
        EXPECT_EQ(StoreService::GetStoreName(), store);
    }
    SystemActions& actions = System<SystemActions>();
    StoreService::OpenStoreRating();
    world.AdvanceFor(0.1);
    EXPECT_TRUE(actions.openedAddresses.empty()) << "the store asks in the game";
    actions.offersReview = false;
    StoreService::OpenStoreRating();
    world.AdvanceFor(0.1);
    EXPECT_EQ(actions.openedAddresses.size(), 1u);
}

TEST_F(Analytics, TurningTheDeviceIsNews) {
    struct Listener : Component {
        void Hear(const OnScreenOrientationChange& event) { heard.push_back(event.IsLandscape); }
        std::vector<bool> heard;
    };
    world.screen.Resize({600, 800});
    world.scenes.Active().Create("device").Add<DeviceService>();
    auto& listener = world.scenes.Active().Create("listener").Add<Listener>();
    System<EventService>().AddListener(listener, &Listener::Hear);
    world.AdvanceFor(0.1);
    world.screen.Resize({800, 600});
    world.AdvanceFor(0.1);
    world.screen.Resize({700, 700});
    world.AdvanceFor(0.1);
    EXPECT_THAT(listener.heard, ElementsAre(true, false));
}

} // namespace
} // namespace torvane
