/*
 * Plays through the workshop and the drivers' department with the taps a player would make, and
 * checks that podium, home and garage rules agree on what each car wears. A test sets up the
 * garage, presses named controls, lets the simulated world run on so that fades and camera moves
 * can happen, and then compares what is drawn with what the garage holds. Time passes only when a
 * test advances it, so the waits between presses are part of what is tested.
 */
#include "app/tests/CarsFixture.h"
#include "cards/items/DriverInventory.h"
#include "core/events/EventService.h"
#include "core/kinds/LiveryId.h"
#include "engine/base/Contains.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/rules/GarageRequests.h"
#include "garage/rules/StoreGoods.h"
#include "garage/screens/departments/DriversDepartementController.h"
#include "garage/screens/liveries/CarSelectionCamera.h"
#include "hq/rules/AssignDriver.h"
#include "player/money/EconomyService.h"
#include "player/progress/LevelUpService.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/popups/PopupController.h"
#include "ui/popups/account/TeamNamePopup.h"

namespace torvane {
namespace {

// Each card of a car leads to it in its own paint, in which he can drive it.
TEST_F(CarsAtHome, AreTakenInTheLiveryOfTheirCard) {
    GarageMemory& memory = Player().Part<GarageMemory>();
    const int32_t car = Driven();
    const int32_t other = LiveryIdOf(car, 2);
    // The car starts in its first livery, so the loop's first pass is a real change to the other
    // one and its second pass changes back.
    memory.UsedLiveries[car] = LiveryIdOf(car, 1);
    if (!Contains(memory.OwnedLiveries, other)) {
        memory.OwnedLiveries.push_back(other);
    }
    BuildPartIn();
    for (const int32_t livery : {other, LiveryIdOf(car, 1)}) {
        Press("Workshop");
        PressCard(livery);
        EXPECT_EQ(LiveryOnPodium(), livery);
        Press("Drive");
        ExpectSum();
        EXPECT_EQ(garage.LiveryOf(car), livery);
        // Only the paint may differ after driving from a card; the car stays the one he drove
        // before.
        EXPECT_EQ(Driven(), car);
        Press("HQ");
    }
    // The popup has to picture the livery driven last, which is number 1 after the loop, and not
    // the one worn when the test began.
    System<PopupController>().Open("TeamNamePopup");
    EXPECT_EQ(world.Find<TeamNamePopup>()->mainImage->picture,
              CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, garage.LiveryOf(car)));
}

TEST_F(CarsAtHome, WearWhatTheyShouldWhateverIsTried) {
    const int32_t driven = Driven();
    garage.CarToShow = driven;
    Press("Workshop");
    // A fixed seed, so each run makes the same sixty steps and a failure can be repeated.
    Random random(7);
    for (int step = 0; step < 60; ++step) {
        // The upper end of Range is left out, so 0 to 2 picks one of the three names.
        const char* control =
            std::array{"LeftButton", "RightButton", "Liveries"}[static_cast<size_t>(random.Range(0, 3))];
        if (control == std::string_view("Liveries")) {
            const SceneObject& row = System<WorkshopUI>().liveries->Object();
            const auto place = static_cast<size_t>(random.Range(0, 3));
            // The row can be hidden or hold fewer icons than the place drawn. Such a step taps
            // nothing and only lets time pass.
            if (row.IsActive() && place < row.Children().size()) {
                if (const auto* icon = row.Children()[place]->Get<Rectangle>()) Tap(icon->ScreenRect().Center());
            }
        } else if (CanPress(control)) {
            Press(control);
        }
        // Gives 0, 0.2, 0.4 or 0.6 seconds. With 0 the next press follows at once, before a change
        // of livery has had any time.
        world.AdvanceFor(random.Range(0, 4) * 0.2);
    }
    world.AdvanceFor(1);
    // Kept for the failure message alone: it tells what the podium wore before he went home.
    const int32_t before = LiveryOnPodium();
    Press("HQ");
    world.AdvanceFor(1);
    for (const int32_t car : garage.CarsAtHome()) {
        EXPECT_EQ(System<MainViewCarManager>().FindCar(car)->CurrentLivery(), garage.LiveryOf(car));
    }
    garage.CarToShow = driven;
    Press("Workshop");
    // The shown car is read from the podium's object name: "Car1014" without its first three
    // letters gives 1014. The livery is then compared with that car's own, whichever car stands
    // there.
    const int32_t shown = std::stoi(System<GaragePodium>().Car()->Object().Name().substr(3));
    EXPECT_EQ(LiveryOnPodium(), garage.LiveryOf(shown)) << "it came with " << before;
    EXPECT_FALSE(System<GaragePodium>().Car()->IsFading());

    const int32_t worn = LiveryOnPodium();
    const auto icons = System<WorkshopUI>().liveries->Object().Children();
    // Two icons are needed, as the next tap may go to the second one.
    ASSERT_GT(icons.size(), 1u);
    // Taps a livery that isn't worn: the second icon if number 1 is worn, otherwise the first.
    // With number 3 on the car it is icon 0. Tapping the worn one would change nothing and prove
    // nothing.
    Tap(icons[NumberOfLivery(worn) == 1 ? 1 : 0]->Get<Rectangle>()->ScreenRect().Center());
    world.AdvanceFor(1);
    EXPECT_NE(LiveryOnPodium(), worn) << "the row doesn't answer any more";
}

// On the podium and at home, from all sides, also one that waits for its car. Nothing can be pressed before it is over.
TEST_F(CarsAtHome, ChangeIntoANewLiveryBeforeThePlayersEyes) {
    struct Case {
        int32_t car;
        int32_t number;
        bool isInShop;
    };
    // The driven car is bought a livery at home and in the shop, the third car only in the shop.
    // Each pass ends with a press on HQ, so the next one starts from home.
    for (const auto& [car, number, isInShop] :
         {Case{Driven(), 2, false}, Case{Driven(), 3, true}, Case{Missing()->Id(), 2, true}}) {
        // Car 1014 with livery 2 shows up as 101402 in a failure.
        SCOPED_TRACE(car * 100 + number);
        garage.CarToShow = car;
        if (isInShop) Press("Workshop");
        world.AdvanceFor(1);
        // The podium and the home have models of their own, so the one that is watched depends on
        // where he buys.
        CarLiverySwapper& model = isInShop ? *System<GaragePodium>().Car() : *System<MainViewCarManager>().FindCar(car);
        const int32_t livery = LiveryIdOf(car, number);
        // He has tried it on.
        model.SwapLiveryById(livery);
        // At a price of 0 the purchase doesn't depend on how many credits he has.
        EXPECT_TRUE(System<EconomyService>().BuyLivery(livery, Currency::Credits(0)));
        // The waits follow one change: after 1.25 seconds the view is checked, after 2 the fade
        // must be running and the stage taken, and after 6 both must be free again.
        world.AdvanceFor(1.25);
        if (!isInShop) {
            const Vector3 eye = System<CarSelectionCamera>().cameras.front()->Object().WorldPose().position;
            const Box hall = world.FindObject("Walls")->Get<ModelView>()->Bounds();
            // The eye has to be nearer to the middle than the hall's outer edge, or the wall would
            // hide the car.
            EXPECT_LT(std::abs(eye.x), hall.High().x) << "no wall stands before it";
            // Needs a second car at home, which must be fully transparent while the first is
            // looked at.
            const CarLiverySwapper& other = *System<MainViewCarManager>().FindCar(garage.CarsAtHome()[1]);
            EXPECT_EQ(other.Object().Get<ModelView>()->opacity, 0) << "nor another car";
        }
        world.AdvanceFor(0.75);
        EXPECT_TRUE(model.IsFading());
        EXPECT_TRUE(System<HomeStage>().IsTaken());
        // An empty answer means that the button can be reached, so here something has to lie over
        // it.
        EXPECT_NE(Obstacle("HQ"), "");
        world.AdvanceFor(4);
        EXPECT_FALSE(System<HomeStage>().IsTaken());
        EXPECT_EQ(model.CurrentLivery(), livery);
        Press("HQ");
    }
}

TEST_F(CarsAtHome, OfferASeasonsCarForMoneyAndCountNoBlueprintsOfIt) {
    const int32_t car = CarsInStore().front().id;
    Press("Workshop");
    EXPECT_TRUE(world.FindObject(CardOf(car))->Get<CarCardUI>()->animatorCardState->IsIn("InProgress"));
    PressCard(LiveryIdOf(car, 1));
    world.AdvanceFor(1);
    EXPECT_TRUE(CanPress("SeasonCar"));
    // The panel itself is open, so the hidden count below can't be explained by a hidden panel.
    EXPECT_TRUE(System<WorkshopUI>().blueprints->IsActive());
    EXPECT_FALSE(System<WorkshopUI>().status->blueprintCount->IsActive());
}

// From their building to all of them: one is put into each seat and raised until a level comes.
TEST_F(CarsAtHome, DriversAreSeatedAndRaisedInTheWorkshop) {
    const auto rookie = Player().Inventory.GetUnusedItems(InventoryItem::DRIVER).front();
    // A car of which a pack has brought blueprints waits on.
    garage.CarToShow = Driven();
    EventService::Raise(OnWorkshopWanted{OnWorkshopWanted::View::Drivers});
    world.AdvanceFor(1);
    ASSERT_TRUE(world.Find<DriversDepartementController>());
    // The waiting car must not bring up a popup over the drivers.
    EXPECT_EQ(Popup(), "");
    // Calls the seat's button handler directly with the rookie, which settles who is chosen for
    // the second seat.
    world.Find<DriversDepartementController>()->seats.front()->driver->OnButtonInvoke(rookie);
    for (const char* seat : {"SeatLeft/Assign", "SeatRight/Assign"}) Press(seat);
    EXPECT_EQ(DriverIn(DriverInventory::kSecondDriver), rookie);
    ASSERT_NE(DriverIn(DriverInventory::kFirstDriver), nullptr);

    // Exactly as many copies as the next level asks for, so the upgrade depends on nothing but
    // cash.
    rookie->SetCount(rookie->CardThreshold);
    Press("Back");
    world.Find<DriversDepartementController>()->seats.back()->driver->OnButtonInvoke(rookie);
    const int32_t level = rookie->Level;
    const int32_t cash = Cash();
    // Cost and level are read before the upgrade, because both belong to the card as it is now.
    const Currency cost = System<ItemLevelingService>().Cost(*rookie);
    LevelUpService& levels = System<LevelUpService>();
    // Leaves him one point short of the level. If it takes 500 and he has 120, he gets 379 and
    // stands at 499, so the XP from the upgrade tips him over.
    levels.AddXP(levels.PlayerLevelToXP(Player().User.Level) - Player().User.XP - 1);
    Press("Upgrade");
    EXPECT_EQ(rookie->Level, level + 1);
    EXPECT_EQ(Cash(), cash - cost.Value);
    // Waits for the state itself rather than for a fixed time, as the level has to be shown before
    // he is led home.
    WaitUntil([] { return FindSystem<BottomPanelController>()->IsSelected(FindSystem<BottomPanelController>()->hq); },
              "the way home to the new level");
}

// On the first look too, when nothing has been scrolled yet.
TEST_F(CarsAtHome, AndDriversHaveTheirPicturesWhereTheyCanBeSeen) {
    Player().SetTutorialStep(TutorialState::FIRST_CAR_CHOICE);
    System<BottomPanelController>().OnWorkshopClicked(true);
    world.AdvanceFor(0.1);
    EXPECT_TRUE(world.Find<CarCardUI>()->carImage->picture);
    Player().SetTutorialStep(TutorialState::DONE_MARKETING);
    EventService::Raise(OnWorkshopWanted{OnWorkshopWanted::View::Drivers});
    world.AdvanceFor(0.1);
    // The first card is in view and must have its face. The last lies outside and must not have
    // loaded one yet, which shows that pictures are fetched by need.
    const auto drivers = world.Find<CategoryGrid>()->Object().GetAllBelow<DriverCardUI>();
    EXPECT_TRUE(drivers.front()->face->picture->picture);
    EXPECT_FALSE(drivers.back()->face->picture->picture);
}

// At the list's end too, where it stands again once it has been filled anew.
TEST_F(CarsAtHome, KeepTheirPicturesWhenOneIsDriven) {
    // A copy, so that taking out the driven car and sorting leave the player's own list alone.
    std::vector<int32_t> cars = Player().Part<GarageMemory>().PurchasedCars;
    std::erase(cars, Driven());
    // Highest category first: 1, 4, 2 becomes 4, 2, 1. The two cars at the front are then used, so
    // he needs at least two besides the driven one.
    std::ranges::sort(cars, std::greater(),
                      [](int32_t id) { return System<DatabaseService>().GetItemFromDB(id)->GTcategory(); });
    for (const int32_t car : {cars[0], cars[1]}) {
        Press("Workshop");
        Press("Category4");
        PressCard(LiveryIdOf(car, 1));
        Press("ToCarStrip");
        world.AdvanceFor(1);
        Press("CloseStrip");
        world.AdvanceFor(1);
        Press("Drive");
        world.AdvanceFor(2);
        const CategoryGrid& grid = *world.Find<CategoryGrid>();
        for (const CarCardUI* card : grid.Object().GetAllBelow<CarCardUI>()) {
            // Checked both ways: a card near the view has its picture, and one far from it holds
            // none.
            EXPECT_EQ(card->carImage->picture != nullptr, grid.IsNear(card->Object())) << card->Object().Name();
        }
        Press("HQ");
    }
}

} // namespace
} // namespace torvane
