/*
 * Tests the strip of cards in the workshop, from which cars are tapped and liveries dragged onto
 * the podium. The fixture gives the player two cars with their liveries, and its helpers open a
 * strip, pick a card by a condition, move it and hand back what the card stood for. The tests then
 * compare the podium with the garage rules, also after the strip has been left by back, home, an
 * event or a restart.
 */
#include "app/tests/HomeFixture.h"
#include "cards/screens/ItemController.h"
#include "core/content/RacingContent.h"
#include "core/events/EventService.h"
#include "garage/rules/GarageManager.h"
#include "garage/rules/GarageRequests.h"
#include "garage/screens/GaragePodium.h"
#include "garage/screens/workshop/MiniInventoryController.h"
#include "player/cards/GarageMemory.h"
#include "ui/common/home/BottomPanelController.h"

namespace torvane {
namespace {

// The strip from which he taps another car onto the podium, or carries a livery to the one that stands there.
class CarStrip : public HomeTest {
protected:
    // Two cars, so that a test can always show one and choose the other.
    static constexpr std::array kCars{1014, 1016};

    // The player owns both cars and all their liveries before a test begins, so both strips have
    // cards that can be chosen.
    CarStrip() : HomeTest({.isBeginner = true, .celebrates = false}) {
        for (const int32_t car : kCars) {
            Garage().ObtainCar(car);
            std::ranges::copy(System<RacingContent>().cars.Get(car).Liveries,
                              std::back_inserter(Player().Part<GarageMemory>().OwnedLiveries));
        }
    }
    static GarageManager& Garage() { return System<GarageManager>(); }
    static const CarLiverySwapper& OnPodium() { return *System<GaragePodium>().Car(); }

    // CarToShow has to be set before the press, as the workshop picks its car when it opens.
    void ShowCar(int32_t car) {
        Garage().CarToShow = car;
        Press("BottomPanel/Workshop");
        world.AdvanceFor(1);
    }
    // Takes the first livery that isn't on the podium, so that the drag always causes a change,
    // and returns its id.
    int32_t ChooseLivery() {
        return Choose("ToLiveryStrip", [](const StripChoice& choice) { return !choice.isShown; }).livery;
    }
    void ChooseCar(int32_t car) {
        Choose("ToCarStrip", [car](const StripChoice& choice) { return choice.car->Id() == car; });
    }

private:
    // Opens the strip, makes sure that it covers the way home, and moves the first card that fits.
    // One that fits has to be in the strip.
    StripChoice Choose(const char* strip, const std::function<bool(const StripChoice&)>& isWanted) {
        Press(strip);
        world.AdvanceFor(1);
        EXPECT_NE(Obstacle("BottomPanel/HQ"), "") << "the strip lies there";
        const auto cards = world.FindAll<StripCard>();
        const StripCard& card =
            **std::ranges::find_if(cards, [&](const StripCard* one) { return isWanted(one->Data()); });
        // Copied before the card is moved, so the result doesn't depend on what becomes of the
        // card in the next two seconds.
        const StripChoice choice = card.Data();
        // A car's card has livery 0 and is tapped. Any other carries a livery and has to be
        // dragged.
        choice.livery ? Drag(PlaceOf(card), {0, 1000}) : Tap(PlaceOf(card));
        world.AdvanceFor(2);
        return choice;
    }
};

TEST_F(CarStrip, LeavesWhateverIsTapped) {
    ShowCar(kCars[0]);
    Press("ToCarStrip");
    world.AdvanceFor(1);
    // The tab's place is taken while the strip is open. The tap then follows the closing with no
    // time in between, and must not leave anything lying over the way home.
    const Vector2 tab = PlaceOf(*world.FindObject("Mode1")->Get<Rectangle>());
    Press("CloseStrip");
    Tap(tab);
    world.AdvanceFor(1);
    EXPECT_EQ(Obstacle("BottomPanel/HQ"), "");
}

TEST_F(CarStrip, HasAllLiveriesForVips) {
    // With no livery owned, what he chooses can come only from the subscription.
    Player().Part<GarageMemory>().OwnedLiveries.clear();
    Player().User.hasPurchasedVipSubscriptionBool = true;
    ShowCar(kCars[0]);
    const int32_t livery = ChooseLivery();
    EXPECT_EQ(OnPodium().CurrentLivery(), livery);
    EXPECT_EQ(Garage().LiveryOf(kCars[0]), livery);
}

TEST_F(CarStrip, ALiveryIsSeenUnderTheFingerThatCarriesIt) {
    ShowCar(kCars[0]);
    Press("ToLiveryStrip");
    world.AdvanceFor(1);
    const StripCard& card = *world.FindAll<StripCard>().at(1);
    const Vector2 from = PlaceOf(card);
    // On a screen of 1000 by 2000 this is the point 300, 1200.
    const Vector2 to = world.screen.Size() * Vector2{0.3f, 0.6f};
    world.input.Press(from);
    // One frame passes after each move, so the drag is seen at its start, halfway and at its end
    // while the finger stays down.
    for (const float share : {0.0f, 0.5f, 1.0f}) {
        world.input.Move(from + (to - from) * share);
        world.Advance(kFrame);
    }
    // The carried copy must lie under the finger, within 5 units, and show the picture of the card
    // it came from.
    EXPECT_LT(Distance(Place("CardHolder(Clone)").Center(), to), 5);
    const auto& carried = *Named("CardHolder(Clone)").GetBelow<ItemController>();
    EXPECT_EQ(carried.face->paint->picture, card.tile->cardImage->picture);
    world.input.Release(to);
    world.AdvanceFor(1);
    EXPECT_EQ(OnPodium().CurrentLivery(), card.Data().livery);
}

// However it is left, each car wears what was chosen there, and the tabs answer.
TEST_F(CarStrip, CanBeLeftInAnyWay) {
    const std::vector<std::pair<const char*, std::function<void()>>> ways{
        {"back", [this] { PressBack(); }},
        {"a popup, then back one by one",
         [this] {
             System<PopupController>().Open("TradeInfoPopup");
             // Each back may take away one layer only. After the first the strip is still there,
             // after the second its button, and after the third the department.
             for (const char* left : {"MiniInventory", "ToCarStrip", "Department"}) {
                 world.AdvanceFor(1);
                 PressBack();
                 world.AdvanceFor(1);
                 EXPECT_EQ(Popup(), "");
                 EXPECT_TRUE(world.FindObject(left)) << left;
             }
         }},
        {"home", [] { System<BottomPanelController>().OnHqClicked(true); }},
        {"the friends' flag", [] { EventService::Raise(OnWorkshopWanted{OnWorkshopWanted::View::Trades}); }},
        {"a sudden end", [this] { BeginAnew(); }},
        {"a restart", [this] { ComeBack(); }}};
    // Kept over all ways, so each pass also checks that the other car still wears what it was
    // given before.
    std::map<int32_t, int32_t> worn;
    for (size_t i = 0; i < ways.size(); ++i) {
        const auto& [name, leave] = ways[i];
        SCOPED_TRACE(name);
        // The cars take turns: pass 0 shows 1016 and chooses 1014, pass 1 the other way round. The
        // chosen car is thus never the one already on the podium.
        const int32_t car = kCars[i % 2];
        ShowCar(kCars[(i + 1) % 2]);
        ChooseCar(car);
        EXPECT_EQ(OnPodium().Object().Name(), "Car" + std::to_string(car));
        Press("CloseStrip");
        // A car that was only tapped comes in the livery it already had.
        EXPECT_EQ(OnPodium().CurrentLivery(), Garage().LiveryOf(car));
        worn[car] = ChooseLivery();
        EXPECT_EQ(OnPodium().CurrentLivery(), worn[car]);
        leave();
        world.AdvanceFor(1);
        EXPECT_EQ(Obstacle("BottomPanel/HQ"), "");
        EXPECT_EQ(world.FindObject("MiniInventory"), nullptr);
        for (const auto& [id, livery] : worn) EXPECT_EQ(Garage().LiveryOf(id), livery);
    }
}

} // namespace
} // namespace torvane
