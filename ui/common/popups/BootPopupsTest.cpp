/*
 * Tests how popups are kept from one arrival to the next, how the day of a promotion is noted and
 * how the request for a rating comes and goes. Arrival builds a new BootPopupManager, which knows
 * only what the settings hold, so each call stands for a restart. SeeAll then closes popup after
 * popup and collects their names.
 */
#include "core/time/GameClock.h"
#include "engine/device/SystemActions.h"
#include "engine/platform/Settings.h"
#include "ui/common/ScreenFixture.h"
#include "ui/common/popups/BootPopupManager.h"
#include "ui/common/popups/PopupScheduler.h"
#include "ui/common/popups/RateUsPopup.h"

namespace torvane {
namespace {

using enum PopupPriority;
using testing::ElementsAre;

class BootPopups : public ScreenTest {
protected:
    BootPopups() {
        for (const char* name : {"Season", "Prize", "Offer", "Advice", "Leagues"}) {
            // An unnamed PopupInfo under the root is what makes PopupController take the layout
            // for a popup and not for a mere drawing.
            System<Resources>().Put("Prefabs/UI/Popups/Panels/" + std::string(name),
                                    std::make_shared<const Template>(name, "<Rectangle><PopupInfo/></Rectangle>"));
        }
    }
    // The popups of one arrival, each closed in its turn.
    std::vector<std::string> SeeAll() {
        std::vector<std::string> seen;
        // ClosePopup brings up the next in the queue, so the loop ends when none follows.
        for (; !popups.OpenedPanel().empty(); popups.ClosePopup()) seen.push_back(popups.OpenedPanel());
        return seen;
    }
    // The program was started again in between.
    std::vector<std::string> Arrival() {
        BootPopupManager boot;
        boot.OpenBootPopups();
        return SeeAll();
    }

    PopupController& popups = System<PopupController>();
    Settings& settings = System<Settings>();
};

TEST_F(BootPopups, WaitForTheirArrival) {
    BootPopupManager boot;
    for (int i = 0; i < 2; ++i) boot.AddPopupToBoot("Advice", P3);
    boot.AddPopupToBoot("Offer", P2);
    boot.AddPopupToBoot("Season", P1);
    boot.AddPopupToBoot("Prize", P1);
    boot.AddPopupToBoot("Leagues", Tail);
    EXPECT_EQ(settings.GetString("BootPopupQueue.P1"), "Season,Prize");
    // All of P1 and the tail; the offers wait until P1 is empty, and then come one at a time.
    EXPECT_THAT(Arrival(), ElementsAre("Season", "Prize", "Leagues"));
    EXPECT_THAT(Arrival(), ElementsAre("Offer"));
    EXPECT_THAT(Arrival(), ElementsAre("Advice"));
    EXPECT_THAT(Arrival(), ElementsAre());
}

// A phone may sleep for days in front of the first one.
TEST_F(BootPopups, ComeOnceAlsoWhereTheyAreAddedAgainBeforeTheirTurn) {
    BootPopupManager boot;
    for (int day = 0; day < 2; ++day) {
        if (day == 0) boot.AddPopupToBoot("Season", P1);
        // On the second day Offer has been released but not shown, which is enough to keep it from
        // being added again.
        boot.AddPopupToBoot("Offer", P1);
        boot.OpenBootPopups();
    }
    EXPECT_THAT(SeeAll(), ElementsAre("Season", "Offer"));
}

TEST_F(BootPopups, RememberTheDayOfAPromotion) {
    PopupScheduler().SetPopupDate("SignInPopup");
    EXPECT_TRUE(PopupScheduler().WasShownToday("SignInPopup"));
    EXPECT_FALSE(PopupScheduler().WasShownToday("RacePassPopup"));
    world.AdvanceFor(24 * 3600, 600);
    EXPECT_FALSE(PopupScheduler().WasShownToday("SignInPopup"));
    // A stored value that is no date reads as a default DateTime.
    settings.SetString("PromotionPopups.SignInPopup", "yesterday");
    EXPECT_EQ(PopupScheduler().GetPopupDate("SignInPopup"), DateTime());
}

TEST_F(BootPopups, ARatingIsAskedForUntilItIsGiven) {
    popups.AddPopupToQueue("Offer");
    RateUsPopup::AskAtArrival();
    EXPECT_EQ(settings.GetString("BootPopupQueue.Tail"), "RateUsPopup") << "the game may end now";
    RateUsPopup::OpenRateUsPopUp();
    world.AdvanceFor(0.5);
    EXPECT_EQ(popups.OpenedPanel(), "RateUsPopup");
    EXPECT_EQ(settings.GetString("BootPopupQueue.Tail"), "");
    Tap("Decline");
    EXPECT_EQ(popups.OpenedPanel(), "FeedbackPopUp");
    // The Offer queued at the start has waited behind both.
    EXPECT_THAT(SeeAll(), ElementsAre("FeedbackPopUp", "Offer"));
    RateUsPopup::OpenRateUsPopUp();
    world.AdvanceFor(1);
    Tap("Confirm");
    // Once confirmed, the request doesn't open any more.
    RateUsPopup::OpenRateUsPopUp();
    EXPECT_EQ(popups.OpenedPanel(), "");
}

} // namespace
} // namespace torvane
