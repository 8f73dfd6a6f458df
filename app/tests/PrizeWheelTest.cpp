/*
 * Plays the daily prize wheel from the home: open its scene, hold the pedal, collect the prize and
 * go back. GiftMemory carries the state between these steps, with the prize that is won but not
 * yet collected and the number of paid spins. Other tests move the calendar day on, make the wheel
 * give way to a story, a new car or the gift calendar, and let purchases or prizes fail. The
 * common demand is that the player gets home with the stage free and nothing lost that he paid
 * for.
 */
#include "app/tests/HomeFixture.h"
#include "app/tests/WayBack.h"
#include "app/tests/WithoutShop.h"
#include "core/config/DebugOptions.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "core/scenes/FaderManager.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Template.h"
#include "engine/scene/view/Camera.h"
#include "engine/scene/view/Model.h"
#include "events/rules/EventRequests.h"
#include "events/rules/PrizeWheel.h"
#include "events/screens/gifts/WheelSpinBanner.h"
#include "garage/screens/PurchaseShow.h"
#include "garage/screens/workshop/WorkshopUI.h"
#include "player/money/MoneyMemory.h"
#include "player/races/RaceMemory.h"
#include "player/time/GiftMemory.h"
#include "shop/rules/ProductIds.h"
#include "shop/rules/PurchaseManager.h"
#include "ui/common/HomeStage.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

// The day's spin, by taps.
class WheelAtHome : public HomeTest {
protected:
    // Forgets the earlier gift days before the day arrives, so every test here starts with the
    // free spin still to be had.
    WheelAtHome() {
        Player().Part<GiftMemory>().GiftDays = {};
        System<TodaysGift>().Arrive();
    }
    void Open() {
        EventService::Raise(OnWheelWanted{});
        // The second wish comes before the first has had a frame to load anything, as with a
        // double tap, and has to do no harm.
        EventService::Raise(OnWheelWanted{});
        WaitUntil([this] { return world.scenes.IsLoaded("WheelScene"); }, "the wheel");
        world.AdvanceFor(1);
    }
    // The length of the press decides whether the wheel spins: 0.3 seconds are too short, one
    // second is enough.
    void Hold(double seconds) {
        Await("Pedal");
        const Vector2 pedal = world.FindObject("Pedal")->Get<Rectangle>()->ScreenRect().Center();
        world.input.Press(pedal);
        world.AdvanceFor(seconds);
        world.input.Release(pedal);
        world.AdvanceFor(0.1);
    }
    // Of the prize that waits.
    void Replace(const CalendarReward& prize) {
        // Rewrites the winning entry inside the stored spin, so a test knows what Collect will
        // hand out although the winner was drawn. A spin has to be waiting, and its index has to
        // lie within the entries.
        WheelSpinStruct& won = *Player().Part<GiftMemory>().WheelSpin;
        won.Config.Entries.at(static_cast<size_t>(won.Winner)).Reward = prize;
    }
    void ExpectHome() {
        // The scene has to be gone first; the two seconds after it leave time for the home to
        // become usable and for the wheel's models to be released.
        WaitUntil([this] { return !world.scenes.IsLoaded("WheelScene"); }, "the way home");
        world.AdvanceFor(2);
        EXPECT_FALSE(System<HomeStage>().IsTaken());
        EXPECT_EQ(Obstacle("PlayButton"), "");
        EXPECT_FALSE(System<Resources>().Has<Model>("Prefabs/3DModels/Wheel/Arena")) << "its memory is free again";
    }
};

TEST_F(WheelAtHome, TheFreeSpinBringsWhatWasDrawn) {
    GiftMemory& memory = Player().Part<GiftMemory>();
    Open();
    Hold(0.3);
    EXPECT_FALSE(memory.WheelSpin) << "he let go too early";
    Hold(1.3);
    // The prize is stored while the wheel still turns, so leaving the game in the middle wouldn't
    // cost it.
    ASSERT_TRUE(memory.WheelSpin) << "it is his before the car stands";
    Replace({.CurrencyId = "SOFT", .Amount = 500});
    // Read after the spin and before collecting, so the difference is the prize alone.
    const int32_t cash = Cash();
    Press("WheelScreen/Collect", 10);
    world.AdvanceFor(1);
    EXPECT_EQ(Cash(), cash + 500);
    EXPECT_FALSE(System<PrizeWheel>().CanSpin());
    EXPECT_NE(Obstacle("Pedal"), "") << "the next one is paid for";
    PressBack();
    ExpectHome();
}

TEST_F(WheelAtHome, APaidSpinAndAPrizeThatWaits) {
    GiftMemory& memory = Player().Part<GiftMemory>();
    // Uses up the day's free spin, so the next one has to come out of the paid spins.
    System<TodaysGift>().Take(Now());
    memory.PaidWheelSpins = 1;
    Open();
    Hold(1);
    Replace({.CurrencyId = "HARD", .Amount = 7});
    ASSERT_TRUE(memory.WheelSpin);
    const int32_t credits = Credits();
    Press("WheelScreen/Collect", 10);
    // No back key is needed here: with the last spin used, collecting leads home by itself.
    ExpectHome();
    EXPECT_EQ(Credits(), credits + 7);
    EXPECT_EQ(memory.PaidWheelSpins, 0);
}

TEST_F(WheelAtHome, APurchaseMayFail) {
    System<TodaysGift>().Take(Now());
    Open();
    Store& store = System<Store>();
    store.refusal = PurchaseFailure::UserCancelled;
    Press("WheelScreen/Again");
    // While the purchase is under way, the way out is blocked. It has to come back after the
    // refusal, or the player would be stuck.
    EXPECT_NE(Obstacle("WheelScreen/Quit"), "");
    Await("WheelScreen/Quit");
    store.refusal.reset();
    Press("WheelScreen/Again");
    Await("Pedal");
    // Leaves with a spin that is bought but not used. It has to be kept for the next visit.
    PressBack();
    ExpectHome();
    EXPECT_EQ(Player().Part<GiftMemory>().PaidWheelSpins, 1) << "it waits for him";
}

TEST_F(WheelAtHome, ItsBannerSaysWhatASpinCosts) {
    auto& banner = *world.FindObject("EventBanners")->Child("WheelSpin")->Get<WheelSpinBanner>();
    const auto price = [&banner] {
        // Sets the banner up anew on each call, since the price depends on the state that the test
        // has just changed. A hidden price reads as empty text.
        banner.Init();
        return banner.price->Object().IsActive() ? banner.price->text : "";
    };
    EXPECT_EQ(price(), "") << "the day's spin is free";
    // With the free spin gone and none paid, the banner shows the store's price; one paid spin
    // hides it again.
    System<TodaysGift>().Take(Now());
    EXPECT_EQ(price(), System<PurchaseManager>().GetProduct(ProductIds::kPremiumWheelSpin)->PriceText());
    Player().Part<GiftMemory>().PaidWheelSpins = 1;
    EXPECT_EQ(price(), "") << "he has paid for it";
}

TEST_F(WheelAtHome, APrizeThatIsNoLongerThereHoldsNobodyUp) {
    GiftMemory& memory = Player().Part<GiftMemory>();
    Open();
    Hold(1.3);
    ASSERT_TRUE(memory.WheelSpin);
    // The stored winner now points at no entry. Such a prize can never be handed out, so
    // collecting drops it and the player goes on.
    memory.WheelSpin->Config.Entries.clear();
    Press("WheelScreen/Collect", 10);
    world.AdvanceFor(1);
    EXPECT_FALSE(memory.WheelSpin);
    PressBack();
    ExpectHome();
}

TEST_F(WheelAtHome, APrizeThatCantBeFetchedWaitsWithoutHoldingHimUp) {
    const LogCapture errors;
    Open();
    Hold(1.3);
    ASSERT_TRUE(Player().Part<GiftMemory>().WheelSpin);
    // The entry exists, but its booster can't be fetched. Unlike a missing entry, this prize is
    // kept: Collect comes back for another try, and the player may still leave.
    Replace({.BoosterId = "Withdrawn", .Amount = 1});
    Press("WheelScreen/Collect", 10);
    Await("WheelScreen/Collect");
    PressBack();
    ExpectHome();
    EXPECT_TRUE(System<PrizeWheel>().Won());
}

TEST_F(WheelAtHome, ANewDayBeginsAtTheWheel) {
    // The current day is done, so only the days added below can bring the wheel.
    System<TodaysGift>().Take(Now());
    for (int day = 1; day < 3; ++day) {
        // He has the game open over midnight.
        DebugOptions::Current().BonusDays = day;
        Press("BottomPanel/HQ");
        Await("Pedal");
        EXPECT_TRUE(System<PrizeWheel>().IsFree());
        // Leaves without spinning, so the spin is still free when HQ is pressed again. The wheel
        // may open by itself only once a day all the same.
        PressBack();
        ExpectHome();
        Press("BottomPanel/HQ");
        world.AdvanceFor(3);
        EXPECT_FALSE(world.scenes.IsLoaded("WheelScene")) << "now it waits behind its banner";
    }
}

// It would lie hidden behind the home, which comes when he has read it.
TEST_F(WheelAtHome, TheStoryAfterAFirstRaceIsReadBeforeTheDaysWheel) {
    Player().Part<RaceMemory>().TotalRaceCompeted = 2;
    Player().ShowBootPopup = true;
    world.Advance(0.02);
    System<ChangeScene>().GoHome(true);
    Await("Safe/Return");
    // Gives the wheel three seconds in which it might wrongly open over the story.
    world.AdvanceFor(3);
    EXPECT_FALSE(world.scenes.IsLoaded("WheelScene"));
    Press("Safe/Return");
    Await("Pedal");
    // Being loaded isn't enough: the wheel has to be the active scene, not one behind the home.
    EXPECT_EQ(world.scenes.Active().Name(), "WheelScene");
    PressBack();
    ExpectHome();
}

// He unlocks it in the workshop, after midnight.
TEST_F(WheelAtHome, ANewCarIsSeenBeforeTheDaysWheel) {
    System<TodaysGift>().Take(Now());
    // A new day makes the wheel due at the very moment the show of the car begins.
    DebugOptions::Current().BonusDays = 1;
    Press("BottomPanel/Workshop");
    PurchaseShow::Start(Player().Inventory.GetEquippedCar());
    WaitUntil(
        [this] {
            // Checked on each poll, the last one included, so the wheel can't slip in at any point
            // while the show runs.
            EXPECT_FALSE(world.scenes.IsLoaded("WheelScene"));
            return !PurchaseShow::IsRunning();
        },
        "the end of the show", 60);
    Await("Pedal");
    PressBack();
    ExpectHome();
}

TEST_F(WheelAtHome, TheCalendarStandsInForIt) {
    constexpr const char* kScene = "Scenes/WheelScene";
    const auto empty = Template::Read(kScene, "<Scene/>");
    // An empty scene under the wheel's name leaves nothing to spin, which makes the calendar take
    // its place.
    System<Resources>().Put(kScene, empty);
    PopupController& popups = System<PopupController>();
    std::vector<int32_t> shown;
    for (int day = 1; day <= 8; ++day) {
        DebugOptions::Current().BonusDays = day;
        ComeHome();
        WaitUntil(
            [&] {
                // Works through whatever stands before the calendar, one step per poll: other
                // popups are closed, the joker question is answered, the workshop is left. It ends
                // only when the calendar itself is open.
                const std::string popup = popups.OpenedPanel();
                const bool isCalendar = popup == "ConnectionCalendarPopup";
                // Offers come before and after it.
                if (!popup.empty() && !isCalendar) popups.ClosePopup();
                if (!popup.empty()) return isCalendar;
                // So does the question to whom he gives his jokers. It ends in the workshop.
                if (System<WorkshopUI>().IsJokerMode()) {
                    GoBackOrGiveJoker(*this);
                } else if (System<WorkshopUI>().IsOpen() && CanPress("BottomPanel/HQ")) {
                    Press("BottomPanel/HQ");
                }
                return false;
            },
            "the calendar");
        // Noted before the gift is collected, while the calendar still shows the day being given.
        shown.push_back(System<TodaysGift>().Calendar->CurrentDay);
        // It grows as it opens.
        world.AdvanceFor(0.3);
        Press("ConnectionCalendarPopup/Collect");
        WaitUntil([] { return !System<TodaysGift>().IsFree(); }, "the gift");
        OpenPacks();
    }
    // The days run from 0 to 6 and start over, so 6 is followed by 0. Eight days give seven steps,
    // enough to see the wrap from any starting day.
    for (int i = 1; i < 8; ++i) EXPECT_EQ(shown[i], (shown[i - 1] + 1) % 7);
}

// Whatever he does there, a tap leads on afterwards.
TEST_F(WheelAtHome, HasNoDeadEnd) {
    PopupController& popups = System<PopupController>();
    // Plenty of paid spins keep the wheel going through all rounds, while each purchase is
    // refused.
    Player().Part<GiftMemory>().PaidWheelSpins = 100;
    System<Store>().refusal = PurchaseFailure::UserCancelled;
    // New cards may lead him to his friends once.
    System<Settings>().SetInt("HasSeenTradeInfo", 1);
    for (int32_t seed = 1; seed <= 12; ++seed) {
        // Races are another test's.
        Player().Part<MoneyMemory>().LastToken = world.clock.UtcNow();
        for (const Currency& none : {Currency::Tradetokens(0), Currency::Cash(0)}) Player().User.SetCurrency(none);
        // Twelve seeds go through the three ways in by turns, so each of them starts four rounds.
        switch (seed % 3) {
            case 0: EventService::Raise(OnTodayWanted{}); break;
            case 1: EventService::Raise(OnWheelWanted{}); break;
            default: popups.Open("ConnectionCalendarPopup"); break;
        }
        world.AdvanceFor(1);
        CloseRaces();
        // The first try in an event is free.
        if (SceneObject* event = world.FindObject("EventButton")) event->SetActive(false);
        PlayAtRandom(seed, 20);
        // What he has won shows itself once he is free.
        for (int i = 0, quiet = 0; i < 40 && quiet < 2; ++i) {
            while (!popups.OpenedPanel().empty()) popups.ClosePopup();
            OpenPacks();
            quiet = CanPress("BottomPanel/HQ") ? quiet + 1 : 0;
            if (quiet > 0) {
                world.AdvanceFor(2);
            } else if (CanPress("WheelScreen/Collect")) {
                Press("WheelScreen/Collect");
            } else {
                // Neither the home nor a prize can be reached from here, so the back key, or a
                // joker given away, has to lead on.
                GoBackOrGiveJoker(*this);
            }
        }
        // The last key may have asked whether he wants to go.
        if (!popups.OpenedPanel().empty()) popups.ClosePopup();
        // Leaving for the facilities shows whether the stage, the cameras and the loading picture
        // were all given back.
        Press("Facilities");
        world.AdvanceFor(2);
        EXPECT_FALSE(System<HomeStage>().IsTaken()) << seed;
        EXPECT_FALSE(SceneCamerasOff::IsHeld()) << seed;
        EXPECT_FALSE(System<FaderManager>().loading->IsActive()) << seed;
        while (!popups.OpenedPanel().empty()) popups.ClosePopup();
        // Back to the first tab, so the next seed begins from the same place.
        Press("BottomPanel/HQ");
    }
}

} // namespace
} // namespace torvane
