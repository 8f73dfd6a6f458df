#include "analytics/GameNotificationsManager.h"
#include "engine/device/Notifications.h"
#include "hq/screens/FastTrackingPanelController.h"
#include "shop/rules/OfferPopups.h"
#include "ui/common/ScreenFixture.h"
#include "ui/common/popups/PopupStandIn.h"

namespace torvane {
namespace {

using std::chrono::minutes;

class FastTrackOffer : public ScreenTest {
protected:
    FastTrackOffer() {
        PopupStandIn<NotEnoughCurrency>::Provide();
        jobs.PriceOneHourFastTrack = 60;
        // 70 minutes at 60 an hour cost 70 credits, 20 more than the player has at first.
        job.EndTime = Now() + minutes{70};
        jobs.AddTimedEvent(job);
        user.SetCurrency(Currency::Credits(50));
    }
    void Open(const FastTracking& order) {
        popups.Open(order);
        world.AdvanceFor(1);
    }
    // Time has to pass after the tap for the advert to be seen to its end.
    void WatchAdvert() {
        Tap("Advert");
        world.AdvanceFor(2);
    }
    std::string Price() const { return The<Label>("Price").text; }

    PopupController& popups = System<PopupController>();
    TimedJobs& jobs = System<TimedJobs>();
    TimedEvent job{.EventID = TimedEvent::kRecycling, .ItemID = 100};
    int finishes = 0;
};

TEST_F(FastTrackOffer, AJobEndsOnceForItsPrice) {
    const auto open = [&] { Open(FastTracking{.job = job, .finished = [&] { ++finishes; }}); };
    open();
    EXPECT_THAT(Price(), testing::StartsWith("70\u00A0<sprite"));
    Tap("Credits");
    EXPECT_EQ(popups.OpenedPanel(), "NotEnoughCurrency");
    EXPECT_EQ(world.Find<PopupStandIn<NotEnoughCurrency>>()->shown.missing, Currency::Credits(20));
    // The refused purchase takes nothing, and the job goes on running.
    EXPECT_EQ(user.GetCurrency(Currency::Type::Credits), 50);
    EXPECT_EQ(jobs.GetTimedEvents("").size(), 1u);
    popups.ClosePopup();

    user.SetCurrency(Currency::Credits(200));
    open();
    Button& buy = The<Button>("Credits");
    buy.Click();
    // The second click hits the same button after the job has ended: 200 - 70 = 130 is paid once
    // and finished runs once.
    buy.Click();
    EXPECT_EQ(user.GetCurrency(Currency::Type::Credits), 130);
    EXPECT_EQ(finishes, 1);
    EXPECT_EQ(jobs.GetDoneEvents("").size(), 1u);
    EXPECT_EQ(popups.OpenedPanel(), "");
    // The order still holds the old job, but Show no longer finds it running and closes at once.
    open();
    EXPECT_EQ(popups.OpenedPanel(), "") << "it has ended";
}

TEST_F(FastTrackOffer, AnAdvertTakesHalfAnHour) {
    HeadquartersMemory& memory = player.Part<HeadquartersMemory>();
    Open(FastTracking{.job = job});
    WatchAdvert();
    EXPECT_EQ(memory.FastTrackCount, 1);
    EXPECT_THAT(Price(), testing::StartsWith("40\u00A0<sprite"));
    // The shortened job still has exactly one notification waiting; once it is over there is none.
    ASSERT_EQ(System<Notifications>().Pending().size(), 1u);
    WatchAdvert();
    EXPECT_EQ(popups.OpenedPanel(), "FastTracking");
    WatchAdvert();
    EXPECT_EQ(popups.OpenedPanel(), "") << "nothing is left to wait for";
    EXPECT_TRUE(System<Notifications>().Pending().empty());
    // The fixture's own copy of the job was never shortened, so this one again has most of its 70
    // minutes left.
    TimedEvent another{.EventID = TimedEvent::kRecycling, .ItemID = 101, .EndTime = job.EndTime};
    jobs.AddTimedEvent(another);
    Open(FastTracking{.job = another});
    The<Button>("Advert").Click();
    // Closed while the advert is running: the count still goes from 3 to 4.
    popups.ClosePopup();
    world.AdvanceFor(2);
    EXPECT_EQ(memory.FastTrackCount, 4) << "he has seen it, wherever he is now";
    // A count of six leaves no advert, even for a different job.
    memory.FastTrackCount = 6;
    TimedEvent other{.EventID = TimedEvent::kResearch, .EndTime = job.EndTime};
    jobs.AddTimedEvent(other);
    Open(FastTracking{.job = other});
    EXPECT_FALSE(The<Button>("Advert").isInteractable);
}

} // namespace
} // namespace torvane
