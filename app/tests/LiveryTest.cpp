/*
 * Drives the livery screens at home as a player would, by presses and taps, and checks two things
 * against each other: what a car's model wears and what the garage has on record for it. A livery
 * that is tried on changes the model alone; buying it, or tapping one that is owned, changes the
 * record. The fixture opens the screen, taps a livery in the row and compares all cars at the end.
 * The tests cover buying, winning a livery meanwhile, offers of the shop, turning the ring
 * quickly, and leaving by different ways.
 */
#include "app/tests/HomeFixture.h"
#include "cards/rules/RewardClaims.h"
#include "core/events/EventService.h"
#include "core/kinds/LiveryId.h"
#include "core/time/GameClock.h"
#include "garage/rules/LiverySale.h"
#include "garage/screens/GaragePodium.h"
#include "garage/screens/liveries/CarSelectionCamera.h"
#include "garage/screens/liveries/CustomizationManager.h"
#include "garage/screens/liveries/LiveryDeal.h"
#include "player/cards/GarageMemory.h"
#include "player/money/EconomyService.h"
#include "shop/rules/ShopCatalogue.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/home/TopPanelController.h"
#include "ui/common/popups/PopupController.h"

#include <set>

namespace torvane {
namespace {

// The player at home dresses his cars.
class LiveriesAtHome : public HomeTest {
protected:
    // The car that stands in front is also the one that is equipped; the test with the random
    // steps checks this after each of them.
    int32_t Front() const { return garage.CarsAtHome().front(); }
    // The car must have a model at home, as the result of the search is used without a test for
    // null.
    const CarLiverySwapper& Model(int32_t car) const { return *System<MainViewCarManager>().FindCar(car); }
    CustomizationManager& Screen() const { return System<CustomizationManager>(); }
    void Open() {
        Press("EquippedCar");
        Press("Selection/PaintButton");
        // Gives the screen a second to come in before something on it is tapped.
        world.AdvanceFor(1);
    }
    // Looks the livery up in the row and taps the middle of its widget, so the widget has to be
    // where a finger can reach it. If the livery isn't in the row, the failure leaves this
    // function but not the test.
    void TryOn(int32_t livery) {
        const LiveryList& row = *Screen().liveries;
        for (int i = 0; i < row.Count(); ++i) {
            if (row[i].id == livery) return Tap(row.Widget(i)->Object().Get<Rectangle>()->ScreenRect().Center());
        }
        FAIL() << livery << " isn't on sale";
    }
    // Whatever was tried on and not bought must be gone from the models, and no change of colours
    // may still be running.
    void ExpectOwnDress() const {
        for (const int32_t car : garage.CarsAtHome()) {
            EXPECT_EQ(Model(car).CurrentLivery(), garage.LiveryOf(car)) << car;
            EXPECT_FALSE(Model(car).IsFading());
        }
    }

    GarageManager& garage = System<GarageManager>();
};

TEST_F(LiveriesAtHome, ALiveryIsTriedOnAndBoughtWithExactlyEnough) {
    GarageMemory& memory = Player().Part<GarageMemory>();
    const int32_t car = Front();
    const int32_t wanted = LiveryIdOf(car, 2);
    // He must not own the livery, or there would be nothing to buy, and he wears another one, so
    // that a change can be told.
    std::erase(memory.OwnedLiveries, wanted);
    memory.UsedLiveries[car] = LiveryIdOf(car, 1);
    const Currency price = LiverySale(wanted).price;
    // With a price of zero the first round would give him a negative sum.
    ASSERT_GT(price.Value, 0);
    // Two rounds from the same start, first one credit short and then with the exact sum. At a
    // price of 80 he has 79 and is refused, then 80 and is left with 0.
    for (const int32_t credits : {price.Value - 1, price.Value}) {
        Player().User.SetCurrency(Currency::Credits(credits));
        Open();
        TryOn(wanted);
        world.AdvanceFor(1);
        EXPECT_EQ(Model(car).CurrentLivery(), wanted);
        EXPECT_EQ(garage.LiveryOf(car), LiveryIdOf(car, 1)) << "he only tries it";
        Press("Customization/Buy");
        world.AdvanceFor(0.5);
        Press("ValidationPopup/Confirm");
        world.AdvanceFor(1);
        if (credits < price.Value) {
            EXPECT_EQ(Popup(), "NotEnoughCurrency");
            System<PopupController>().ClosePopup();
        }
        Press("Customization/Close", 20);
        world.AdvanceFor(1);
        Press("Selection/BackButton");
        // After the first round the model must be back in the old livery, after the second it
        // keeps the new one.
        ExpectOwnDress();
    }
    EXPECT_EQ(Credits(), 0);
    EXPECT_EQ(garage.LiveryOf(car), wanted);
}

TEST_F(LiveriesAtHome, OneThatIsWonMeanwhileCanBePutOn) {
    const int32_t car = Front();
    const int32_t wanted = LiveryIdOf(car, 2);
    std::erase(Player().Part<GarageMemory>().OwnedLiveries, wanted);
    garage.ApplyLivery(car, LiveryIdOf(car, 1));
    Open();
    TryOn(wanted);
    world.AdvanceFor(1);
    EXPECT_TRUE(CanPress("Customization/Buy"));
    // The reward arrives while the screen is open and shows the livery that he tries on.
    Forget(System<RewardClaims>().Claim({Reward::Livery(wanted)}, [] { return true; }));
    world.AdvanceFor(1);
    EXPECT_FALSE(CanPress("Customization/Buy"));
    EXPECT_EQ(garage.LiveryOf(car), LiveryIdOf(car, 1)) << "not by itself";
    // The same tap that merely tried it on before now puts it on for good, since he owns it.
    TryOn(wanted);
    EXPECT_EQ(garage.LiveryOf(car), wanted);
}

// He has one of these cars, and collects the other.
TEST_F(LiveriesAtHome, OneFromTheShopIsSeenOnItsCar) {
    constexpr int32_t kTopCategory = 4;
    // The shop had none for him yet, as the day was drawn before he had a car.
    GarageMemory& memory = Player().Part<GarageMemory>();
    // He gets the second livery of each other car that he has, so that among these it is new to
    // him for the front car alone.
    for (const int32_t car : memory.PurchasedCars) {
        if (car != Front()) memory.OwnedLiveries.push_back(LiveryIdOf(car, 2));
    }
    Player().GiveCard(Player().Inventory.GetCarsTakingJokers(kTopCategory, System<DatabaseService>()).front()->Id());
    Player().RequestSaveUser();
    world.AdvanceFor(3);
    // A day later, and with the clock started again, the shop draws new stock that takes his cars
    // into account.
    world.clock.SetUtcNow(world.clock.UtcNow() + std::chrono::days{1});
    System<GameClock>().Start();
    world.AdvanceFor(3);
    const std::vector<int32_t> liveries = System<ShopCatalogue>().Stock().liveryOfferIds;
    // One for each of the two cars that the comment above speaks of.
    ASSERT_EQ(liveries.size(), 2u);
    for (const int32_t livery : liveries) {
        // If the offer is for the car in front, another one is equipped first, so that the podium
        // has to bring the right car and not just keep the one it shows.
        if (CarOfLivery(livery) == Front()) garage.Equip(garage.CarsAtHome()[1]);
        Press("BottomPanel/Shop");
        OfferLivery(livery);
        Press("LiveryPopup/Confirm");
        world.AdvanceFor(1);
        EXPECT_EQ(System<GaragePodium>().Car()->CurrentLivery(), livery);
    }
}

TEST_F(LiveriesAtHome, CarsAreAtTheirPlacesHoweverQuicklyHeTurnsTheRing) {
    Open();
    // No time passes between these presses beyond what a press itself takes, so a turn may begin
    // before the last one has ended.
    for (const char* control : {"NextCar", "NextCar", "PreviousCar", "NextCar"}) Press(control);
    world.AdvanceFor(1);
    for (const int32_t car : garage.CarsAtHome()) {
        // The position is relative to the place that holds the model, so it should be close to
        // zero once the ring rests.
        EXPECT_LT(Length(Model(car).Object().LocalPose().position), 0.01f) << car;
    }
}

// He turns the ring, taps cars behind, tries liveries, and leaves in all ways.
TEST_F(LiveriesAtHome, EachCarWearsItsOwnHoweverHeLeaves) {
    // Turning the ring changes the order of the cars, which is why the comparison at the end is
    // between sets: none may be lost or exchanged.
    const std::vector<int32_t> before = garage.CarsAtHome();
    // Of which a popup tells.
    const PriceData discounted{.OriginalPrice = 80, .Discount = 0.2f, .Price = 64};
    System<ItemLevelingService>().LiveryPrices =
        LiveryPrices({._liveryPricesByCategory = {80, 120, 180, 260, 360}, ._liveryDiscounts = {{100502, discounted}}});
    // A fixed seed makes the steps the same in each run, so a failure can be repeated.
    Random random(11);
    for (const char* way : {"Customization/Close", "Back", "Race", "Shop", "Popup"}) {
        Open();
        for (int step = 0; step < 12; ++step) {
            const std::string control =
                std::array{"NextCar", "PreviousCar", "Spot1", "Liveries"}[static_cast<size_t>(random.Range(0, 4))];
            if (control == "Liveries") {
                const LiveryList& row = *Screen().liveries;
                TryOn(row[random.Range(0, row.Count())].id);
            } else if (CanPress(control)) {
                // Skipped where the control can't be pressed at the moment, as the steps are drawn
                // without regard to the state of the screen.
                Press(control);
            }
            // From 0 to 0.9 seconds, so that some steps come while the last movement is still
            // going on.
            world.AdvanceFor(random.Range(0, 4) * 0.3);
            EXPECT_EQ(Front(), Player().Inventory.GetEquippedCar()->Id());
        }
        if (way == std::string_view("Back")) {
            PressBack();
        } else if (way == std::string_view("Race")) {
            // Stands in for a race: the event that announces the versus screen is raised, then the
            // menu is shown again.
            EventService::Raise(OnVersusScreenOn{});
            System<MainMenuController>().ShowAll(true);
        } else if (way == std::string_view("Shop")) {
            // As a balance does.
            System<TopPanelController>().GoToShop(PackOffer::CREDITS);
            world.AdvanceFor(1);
            Press("HQ");
        } else if (way == std::string_view("Popup")) {
            // It leads to another car.
            System<PopupController>().Open("CarLiveryDiscountPopup");
            world.AdvanceFor(0.5);
            Press("CarLiveryDiscountPopup/Confirm");
            world.AdvanceFor(1);
            // The discounted livery from above; the popup must bring its car to the podium,
            // wearing it.
            EXPECT_EQ(System<GaragePodium>().Car()->CurrentLivery(), 100502);
            Press("HQ");
        } else {
            Press(way);
        }
        world.AdvanceFor(1.5);
        // Some ways have already led past the selection, so the button is pressed just where it is
        // there.
        TryPress("Selection/BackButton");
        world.AdvanceFor(1);
        ExpectOwnDress();
        const std::vector<int32_t> now = garage.CarsAtHome();
        EXPECT_EQ(std::set(now.begin(), now.end()), std::set(before.begin(), before.end()));
    }
    // Nothing may be left lying over the home after all these ways out.
    EXPECT_EQ(Obstacle("EquippedCar"), "");
}

} // namespace
} // namespace torvane
