/*
 * Drives the analytics classes through a simulated world and checks what reaches their clients.
 * The tests set the state of player and device directly, let the world's clock run with AdvanceFor
 * where coroutines or frames need their turn, and then compare events, addresses or return values.
 * The fixture's references reach the same systems that the tested code uses, so setting a field
 * such as Environment takes effect there.
 */
#include "analytics/AnalyticsService.h"
#include "analytics/CareerRecorder.h"
#include "analytics/ConversionValue.h"
#include "analytics/DeviceService.h"
#include "analytics/ScreenViewTracker.h"
#include "analytics/StoreService.h"
#include "backend/client/MSCallHelper.h"
#include "core/events/ScreenEvents.h"
#include "engine/base/FindIn.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/ScreenViewClient.h"
#include "engine/device/SystemActions.h"
#include "player/PlayerFixture.h"
#include "player/money/EconomyService.h"
#include "player/money/SlotPurchase.h"
#include "player/progress/LeagueMilestones.h"
#include "player/progress/LeagueUpService.h"
#include "player/progress/LevelUpService.h"

namespace torvane {
namespace {

using testing::ElementsAre;

class Analytics : public PlayerTest {
protected:
    // Names only, in the order in which the client received them, so one comparison checks order
    // and absence together.
    std::vector<std::string> Sent() {
        std::vector<std::string> names;
        for (const AnalyticsClient::Event& event : client.events) names.push_back(event.name);
        return names;
    }

    AnalyticsService& analytics = System<AnalyticsService>();
    AnalyticsClient& client = System<AnalyticsClient>();
};

TEST_F(Analytics, EventsWaitForTheClient) {
    // The first name has no dropped prefix, the second has one despite its capitals, and the third
    // is exempt, so two of the three are queued.
    analytics.RecordEvent("tuto_ACCEPT_TERMS");
    analytics.RecordEvent("On_Boarding_step");
    analytics.RecordEvent("on_boarding_end");
    user.Level = 3;
    analytics.RecordEvent(TRVGameEvent("level_up").AddParam(Attribute::PlayerLevel));
    // The queued event took its level when AddParam ran, so this later 4 mustn't show in it.
    user.Level = 4;
    client.needsConsent = true;
    System<SystemActions>().advertisingId = "ABC-1";
    Forget(analytics.InitializeAnalytics());
    // Three seconds stay below the ten after which the environment would be taken as LIVE.
    world.AdvanceFor(3);
    EXPECT_THAT(Sent(), ElementsAre()) << "the environment is still unknown";
    analytics.Environment = "PREVIEW";
    world.AdvanceFor(1);
    EXPECT_EQ(client.environment, "development");
    EXPECT_EQ(client.userId, "abc-1");
    EXPECT_TRUE(client.hasConsent);
    // level_up comes first although it was recorded last, because full events are sent before bare
    // names.
    EXPECT_THAT(Sent(), ElementsAre("level_up", "tuto_ACCEPT_TERMS", "on_boarding_end"));
    EXPECT_EQ(client.events[0].attributes, (JsonValue::Object{{"player_level", 3}})) << "as it was when it happened";
    // Onboarding tracking is off, so this name is dropped even after the start.
    analytics.RecordEvent("tot_7");
    analytics.RecordEvent("race_pass_completed");
    EXPECT_EQ(Sent().back(), "race_pass_completed");
    // Raising the signal by hand takes the place of a retried call; the service makes an event of
    // it.
    System<MSCallHelper>().retried("Draw");
    EXPECT_EQ(Sent().back(), "timeout");
}

TEST_F(Analytics, WithoutConfigurationTheGameIsLive) {
    Forget(analytics.InitializeAnalytics());
    // One second more than the longest wait for the environment, which then falls back to LIVE.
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
    // The first six keys come from the group PlayerAttributes, the last two from the single
    // attributes, in the order of the request. Places 3 and 6 below depend on that order.
    EXPECT_THAT(keys, ElementsAre("player_level", "player_league", "player_division", "player_name", "store_name",
                                  "isVip", "owned_cars", "total_cards_owned"));
    EXPECT_EQ(event.attributes[3].second.AsText(), "Apex");
    EXPECT_EQ(event.attributes[6].second.AsInteger<int>(), 1);
}

TEST_F(Analytics, ACareerIsRecordedAsItGoesOn) {
    Start();
    // Asking for the recorder makes sure that it has subscribed before anything happens. RemoveAll
    // comes after it, so the events below also show that lasting listeners remain.
    System<CareerRecorder>();
    System<EventService>().RemoveAll();
    // Set by hand, this skips InitializeAnalytics, and events go straight to the client.
    analytics.IsAnalyticsStarted = true;
    System<LevelUpService>().AddXP(1);
    EXPECT_THAT(Sent(), ElementsAre()) << "no level is reached";
    System<LevelUpService>().AddXP(100000);
    System<LeagueUpService>().AddLeaguePoints(100000);
    System<LeagueUpService>().AddLeaguePoints(-100000);
    const auto first = player.GiveCard(2100);
    const auto second = player.GiveCard(2101);
    // Slots 1 and 2 are filled, then the second card takes the first one's place in slot 1. Each
    // of the three swaps is recorded as an equipping.
    player.SwapItemFromSlot(nullptr, first, 1);
    player.SwapItemFromSlot(nullptr, second, 2);
    player.SwapItemFromSlot(first, second, 1);
    user.SetCurrency(Currency::Credits(100000));
    user.SetCurrency(Currency::Cash(100000000));
    EXPECT_TRUE(BuySlot(BuildingType::FACTORY, 5));
    EXPECT_FALSE(System<EconomyService>().Pay(Currency::Cash(-1)));
    EXPECT_THAT(Sent(), ElementsAre("level_up", "division_change", "division_change", "card_equipped", "card_equipped",
                                    "card_equipped", "purchase_item", "InvalidCost"));
    // Both numbers count from 0: events as in the list above, attributes in the order in which
    // they were added. Event 5, place 1 is the card id of the last swap.
    const auto value = [&](size_t event, size_t place) { return client.events[event].attributes[place].second; };
    EXPECT_EQ(value(1, 1).AsText(), "Up");
    EXPECT_EQ(value(2, 1).AsText(), "Down");
    EXPECT_EQ(value(5, 1).AsInteger<int>(), 2101) << "not the card that has made way";
    // The slot bought above, 5, counts from 0 across the whole building; the name counts from 1
    // within the department.
    EXPECT_EQ(value(6, 0).AsText(), "Slot 2 ENGINE");
}

TEST_F(Analytics, ViewsOfScreensWaitForTermsAndNetwork) {
    const std::vector<std::string>& addresses = System<ScreenViewClient>().addresses;
    ScreenViewTracker& views = System<ScreenViewTracker>();
    SystemActions& device = System<SystemActions>();
    device.advertisingId = "A B";
    // The unfinished tutorial holds the view back, even over the two seconds below.
    user.TutoState = TutorialState::FIRSTRACE_WELCOME;
    world.AdvanceFor(0.1);
    views.Track("Shop");
    world.AdvanceFor(2);
    EXPECT_THAT(addresses, ElementsAre());
    user.TutoState = TutorialState::DONE;
    world.AdvanceFor(0.1);
    ASSERT_EQ(addresses.size(), 2u) << "the global property and the local one";
    // The id keeps its capitals here, unlike the user of AnalyticsService, and its space is
    // escaped as %20.
    EXPECT_THAT(addresses[0], testing::AllOf(testing::HasSubstr("&cid=A%20B&aip=1"), testing::HasSubstr("&cd=Shop&"),
                                             testing::ContainsRegex("&qt=20[0-9][0-9]$")));
    device.isNetworkReachable = false;
    views.Track("Home");
    world.AdvanceFor(1);
    EXPECT_EQ(addresses.size(), 2u);
    device.isNetworkReachable = true;
    world.AdvanceFor(0.1);
    EXPECT_EQ(addresses.size(), 4u);
    // Tutorial and network no longer hold a view back, so its addresses are there without another
    // frame.
    views.Track("Home");
    EXPECT_TRUE(addresses.back().ends_with("&cd124=Android"));
}

TEST_F(Analytics, TheStoreIsToldByTheApplicationsId) {
    std::string& id = System<DeviceInfo>().applicationId;
    // The last id has an ending that names no other store, and so counts as GooglePlay.
    for (const auto& [application, store] : std::vector<std::pair<const char*, const char*>>{
             {"com.VXM.TRV", "GooglePlay"}, {"com.VXM.TRV.gs", "Samsung"}, {"com.VXM.TRV.VIVAZE", "GooglePlay"}}) {
        // This writes through a reference into DeviceInfo, so the store's name must be worked out
        // afresh at each call.
        id = application;
        EXPECT_EQ(StoreService::GetStoreName(), store);
    }
    SystemActions& actions = System<SystemActions>();
    StoreService::OpenStoreRating();
    world.AdvanceFor(0.1);
    EXPECT_TRUE(actions.openedAddresses.empty()) << "the store asks in the game";
    // With no review on offer in the game, an address is opened instead.
    actions.offersReview = false;
    StoreService::OpenStoreRating();
    world.AdvanceFor(0.1);
    EXPECT_EQ(actions.openedAddresses.size(), 1u);
}

TEST_F(Analytics, NetworksOfAdvertsLearnSixBits) {
    struct Case {
        LeagueType league{};
        int32_t level = 0;
        int32_t revenue = 0;
        int32_t value = 0;
    };
    Start();
    using enum LeagueType;
    // Each value is the revenue band times 8 plus the progress band: revenue 5 lies in band 2 and
    // LEAGUE_3 gives 3, so 2 * 8 + 3 = 19. From 90 to 91 only the revenue band changes, from 6 to
    // 7.
    for (const Case& each : {Case{LEAGUE_4, 3, 0, 1}, Case{LEAGUE_4, 6, 1, 10}, Case{LEAGUE_3, 6, 5, 19},
                             Case{LEAGUE_2, 3, 7, 28}, Case{LEAGUE_1, 30, 90, 53}, Case{LEAGUE_1, 30, 91, 61}}) {
        const auto& leagues = System<LeagueMilestones>().GetMilestones();
        // The league follows from the points, so each case takes them from the milestone of its
        // league.
        user.SetLeaguePoints(FindIn(leagues, each.league, &NewLeagueMilestonesContent::leagueType)->pointsValue);
        user.Level = each.level;
        EXPECT_EQ(GetConversionValue(each.revenue), each.value);
    }
    user.SetLeaguePoints(0);
    user.Level = 1;
    user.TutoState = TutorialState::FIRSTRACE_WELCOME;
    EXPECT_EQ(GetConversionValue(0), 0);
}

TEST_F(Analytics, TurningTheDeviceIsNews) {
    struct Listener : Component {
        void Hear(const OnScreenOrientationChange& event) { heard.push_back(event.IsLandscape); }
        std::vector<bool> heard;
    };
    // The screen is upright before the service is created, so the first frame has no turn to
    // report.
    world.screen.Resize({600, 800});
    world.scenes.Active().Create("device").Add<DeviceService>();
    auto& listener = world.scenes.Active().Create("listener").Add<Listener>();
    System<EventService>().AddListener(listener, &Listener::Hear);
    world.AdvanceFor(0.1);
    world.screen.Resize({800, 600});
    world.AdvanceFor(0.1);
    // A square screen counts as not landscape, hence the false.
    world.screen.Resize({700, 700});
    world.AdvanceFor(0.1);
    EXPECT_THAT(listener.heard, ElementsAre(true, false));
}

} // namespace
} // namespace torvane
