/*
 * Tests the cars, their liveries and the drivers' seats through the whole program, mostly by taps.
 * What he drives is written down in several places that must agree: the equipped card in the
 * inventory, the order of PurchasedCars, the models at home and the one on the podium. A test
 * changes it in one way, lets the world run on and compares these places, with ExpectOrder or
 * ExpectToDrive where the whole collection matters. CarsAtHome starts with more cars than the
 * garage holds, TwelveCars with a beginner who is given cars up to twelve.
 */
#include "app/HomeFixture.h"
#include "cards/items/DriverInventory.h"
#include "cards/rules/PackQueue.h"
#include "cards/screens/CardEvents.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "core/time/GameClock.h"
#include "engine/base/Contains.h"
#include "engine/scene/Scenes.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/rules/GarageRequests.h"
#include "garage/rules/JokerBlueprints.h"
#include "garage/rules/LiverySale.h"
#include "garage/screens/CarSelectionCamera.h"
#include "garage/screens/DriversDepartementController.h"
#include "garage/screens/GaragePodium.h"
#include "garage/screens/PurchaseShow.h"
#include "garage/screens/WorkshopUI.h"
#include "hq/rules/AssignDriver.h"
#include "player/cards/GarageMemory.h"
#include "player/money/EconomyService.h"
#include "player/progress/LevelUpService.h"
#include "player/time/TimedJobs.h"
#include "race/entry/rules/RaceCar.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/popups/PopupController.h"
#include "ui/popups/account/TeamNamePopup.h"

#include <set>

namespace torvane {
namespace {

using testing::IsEmpty;

// The player at home among his cars, of which some wait in the reserve.
class CarsAtHome : public HomeTest {
protected:
    CarsAtHome() { System<Settings>().SetInt("FirstOpenWorkshop", 0); }

    int32_t Driven() const { return Player().Inventory.GetEquippedCar()->Id(); }
    // Asks the model and not the memory, so that a livery which is just tried on counts too. It
    // needs a car on the podium.
    int32_t LiveryOnPodium() const { return System<GaragePodium>().Car()->CurrentLivery(); }
    // The first of the lowest category that isn't the player's.
    std::shared_ptr<Item> Missing() const {
        // Goes by the order of the database. Null comes back if he has them all, which the callers
        // don't expect: they need a catalogue with at least one more car.
        for (const auto& car : System<DatabaseService>().GetAllCars()) {
            if (!car->Inactive() && !garage.IsPurchased(car->Id())) return car;
        }
        return nullptr;
    }
    // Among all cars, in its first livery.
    static std::string CardOf(int32_t car) { return Format("Card{0}01", car); }
    // The list goes on behind the tabs.
    void PressCard(int32_t livery) {
        const std::string card = Format("Card{0}", livery);
        world.AdvanceFor(1);
        // Drags by a tenth of the screen at a time and stops as soon as the card can be pressed.
        // Twenty drags are the limit, so that a card that never appears can't hold the test
        // forever.
        for (int i = 0; i < 20 && !CanPress(card); ++i)
            Drag(world.screen.Size() / 2, {0, world.screen.Size().y * 0.1f});
        Press(card);
    }
    // Size and number of different ids must both equal the count: the first shows that no car is
    // lost or added, the second that none is there twice. The driven car comes first, in the list
    // as among the models.
    void ExpectOrder(size_t count) const {
        const std::vector<int32_t>& cars = Player().Part<GarageMemory>().PurchasedCars;
        EXPECT_EQ(std::set(cars.begin(), cars.end()).size(), count);
        EXPECT_EQ(cars.size(), count);
        EXPECT_EQ(cars.front(), Driven());
        EXPECT_EQ(System<MainViewCarManager>().CarAt(0), Driven());
        EXPECT_EQ(Player().Inventory.GetEquipedItemsByType(InventoryItem::CAR).size(), 1u);
    }

    void BuildPartIn() const {
        // Marks the first chassis among his cards as built in, so he must own one. The flags are
        // set directly on the card, without any event.
        const auto isPart = [](const auto& card) { return card->ItemType() == InventoryItem::CHASSIS; };
        const auto part = std::ranges::find_if(Player().Inventory.Items, isPart);
        (*part)->IsUsed = (*part)->IsUsable = true;
    }
    // The car's values make up its performance, with the parts that he has built in.
    void ExpectSum() const {
        // Reads the numbers off the labels, as the player sees them: values of 40, 35 and 25 need
        // a performance of 100. It works while the workshop is there, and each label must begin
        // with a number.
        const CarStatsUpdater& shown = *world.Find<WorkshopUI>()->header;
        int32_t sum = 0;
        for (const auto& stat : shown.stats) sum += std::stoi(stat->statValue->text);
        EXPECT_EQ(sum, std::stoi(shown.carPI->text));
    }

    GarageManager& garage = System<GarageManager>();
};

TEST_F(CarsAtHome, AreDrivenFromTheGarageAndTheReserve) {
    const size_t count = Player().Part<GarageMemory>().PurchasedCars.size();
    // An assertion that ends the test, because the steps below take the second car of the reserve.
    ASSERT_GT(count, GarageManager::MAXGARAGECARS);
    for (int round = 0; round < 3; ++round) {
        Press("EquippedCar");
        Press("Selection/LeftArrow");
        Press("Selection/RightArrow");
        // The left arrow leads to place 1 and the right one on to place 2. The car is noted before
        // it is selected, since selecting changes the order.
        const int32_t chosen = garage.CarsAtHome()[2];
        Press("Selection/SelectButton");
        world.AdvanceFor(1);
        EXPECT_EQ(Driven(), chosen);
        ExpectOrder(count);

        Press("EquippedCar");
        Press("Selection/ReserveButton");
        Press("ReserveUI/RightArrow");
        // The reserve opens at place 0, so that one arrow leads to place 1.
        const int32_t waiting = garage.CarsInReserve()[1];
        Press("ReserveUI/SelectButton");
        // The one that he drives makes room.
        Press("Car0");
        world.AdvanceFor(1);
        EXPECT_EQ(Driven(), waiting);
        // The two have changed places: the car driven until now stands where the fetched one
        // stood.
        EXPECT_EQ(garage.CarsInReserve()[1], chosen);
        ExpectOrder(count);
    }
}

TEST_F(CarsAtHome, AreLeftByTheBackKeyWhichAsksNothingBeforeTheHomeItself) {
    // Presses the back key once and returns the popup that this has brought, or an empty name if
    // there is none.
    const auto answer = [this] {
        PressBack();
        world.AdvanceFor(1);
        return Popup();
    };
    for (const bool isInReserve : {false, true}) {
        Press("EquippedCar");
        // He flies there.
        world.AdvanceFor(1);
        // From the reserve, too, a single press must lead home and not just back to the selection.
        if (isInReserve) Press("Selection/ReserveButton");
        EXPECT_EQ(answer(), "");
        EXPECT_EQ(Obstacle("EquippedCar"), "");
    }
    // An open card takes the first press for itself. With the card gone, the second one reaches
    // the home and asks whether he wants to quit.
    EventService::Raise(OnBigCardWanted{.item = Player().Inventory.GetEquippedCar()});
    world.AdvanceFor(1);
    EXPECT_EQ(answer(), "");
    EXPECT_EQ(world.FindObject("BigCard(Clone)"), nullptr);
    EXPECT_EQ(answer(), "QuitGameConfirmationPopup");
}

TEST_F(CarsAtHome, TheirStripLeavesWhateverIsTapped) {
    Press("BottomPanel/Workshop");
    Press("Card102401");
    Press("ToCarStrip");
    world.AdvanceFor(1);
    // The place of the tab is measured while the strip is open. The tap goes to this point and not
    // to a control, right after the strip has been told to close, and so lands on whatever is
    // there at that moment.
    const Vector2 tab = world.FindObject("Mode1")->Get<Rectangle>()->ScreenRect().Center();
    Press("CloseStrip");
    Tap(tab);
    world.AdvanceFor(1);
    EXPECT_EQ(Obstacle("BottomPanel/HQ"), "");
}

TEST_F(CarsAtHome, ANewCarIsUnlockedAndComesHome) {
    const auto car = Missing();
    // As many blueprints as the car needs, given before the workshop opens, so that it can be
    // unlocked there.
    Player().GiveCard(car->Id(), car->CardThreshold);
    Press("Workshop");
    Press(CardOf(car->Id()));
    EXPECT_EQ(System<GaragePodium>().Car()->Object().Name(), "Car" + std::to_string(car->Id()));
    // The strip lets him try on what he can't have.
    const int32_t rare = car->Id() * 100 + 3;
    // Liveries are numbered after their car: for car 1016 the third is 101603. The test needs one
    // that isn't on sale, or trying it on would prove nothing.
    ASSERT_FALSE(LiverySale(rare).IsShown());
    // Calls what the strip calls on a choice, without looking for the icon.
    System<WorkshopUI>().strip->miniInventory->chosen({.car = car, .livery = rare});
    world.AdvanceFor(1);
    EXPECT_EQ(LiveryOnPodium(), rare);
    Press("Unlock");
    EXPECT_TRUE(System<HomeStage>().IsTaken());
    WaitUntil([] { return !PurchaseShow::IsRunning(); }, "the end of the show", 20);
    EXPECT_EQ(Driven(), car->Id());
    // He has tried on the third livery but doesn't own it, so the new car comes in its first.
    EXPECT_EQ(garage.LiveryOf(car->Id()), car->Id() * 100 + 1);
    // The stage is given back a moment after the show has ended, not in the same frame.
    world.AdvanceFor(0.1);
    EXPECT_FALSE(System<HomeStage>().IsTaken());
    Press("EquippedCar");
}

TEST_F(CarsAtHome, OneThatWasPromisedComesAlsoWhenTheProgramHasEndedBefore) {
    const int32_t car = Missing()->Id();
    Player().GiveCard(car);
    garage.Overrides.AddCarUnlockOverride(car, {});
    // Time for the promise to be kept in the files before the program ends.
    world.AdvanceFor(3);
    BeginAnew();
    // Looks the service up again: the fixture's reference was bound before the program began anew.
    WaitUntil([car] { return System<GarageManager>().IsPurchased(car); }, "the car", 20);
}

// He taps as fast as they come. A joker stands in for the last blueprint of a car.
TEST_F(CarsAtHome, PacksAndAJokerBringANewOne) {
    GarageMemory& memory = Player().Part<GarageMemory>();
    const auto car = Missing();
    const int32_t category = car->GTcategory();
    PackQueue& packs = System<PackQueue>();
    const int32_t before =
        Player().Inventory.HasItem(car->Id()) ? Player().Inventory.GetItemById(car->Id())->Count() : 0;
    // One blueprint is left for the joker: a car that needs 10 and has 3 gets 6 from the packs,
    // which makes 9. A car without a card counts as 0.
    const auto missing = static_cast<size_t>(car->CardThreshold - before - 1);
    memory.JokersPerCarCategory.assign(5, 0);
    // The one joker belongs to this car's category, so that no other category can ask for
    // attention.
    memory.JokersPerCarCategory[static_cast<size_t>(category)] = 1;
    packs.AddIndividualCardsToQueue(std::vector<int32_t>(missing, car->Id()));
    packs.AddIndividualCardsToQueue({2100, 2110, 100 + category});
    // Taps on the middle of the screen through whatever the packs show, until the workshop opens
    // by itself. The limit keeps a pack that never ends from holding the test.
    for (int i = 0; i < 400 && !System<WorkshopUI>().IsOpen(); ++i) Tap(world.screen.Size() / 2);
    EXPECT_TRUE(System<WorkshopUI>().IsJokerMode());
    Press(CardOf(car->Id()));
    Press("GiveJoker");
    EXPECT_THAT(memory.JokersPerCarCategory, testing::Each(0));
    EXPECT_TRUE(PurchaseShow::IsRunning()) << "it is complete, and comes home at once";
    // A tap ends the show as soon as it can.
    for (int i = 0; i < 600 && PurchaseShow::IsRunning(); ++i) Tap(world.screen.Size() / 2);
    EXPECT_EQ(Driven(), car->Id());
    // Exactly the threshold: the packs, the joker and what he had before add up without one too
    // many.
    EXPECT_EQ(Player().Inventory.GetItemById(car->Id())->Count(), car->CardThreshold);
    world.AdvanceFor(0.1);
    EXPECT_FALSE(System<HomeStage>().IsTaken());

    // The big card lets him take another one.
    const int32_t other = garage.CarsAtHome()[3];
    // Tells the workshop which car to begin with, so it must be set before the workshop opens.
    garage.CarToShow = other;
    Press("Workshop");
    Press("Blueprints");
    Press("Equip");
    EXPECT_EQ(Driven(), other);
}

TEST_F(CarsAtHome, BeginWithOneThatThePlayerChooses) {
    GarageMemory& memory = Player().Part<GarageMemory>();
    // Empties the lists of the garage and takes the car cards from the inventory, so that he owns
    // no car in either place. The home is built again afterwards, from this state.
    memory.PurchasedCars.clear();
    memory.PayToPlayCars.clear();
    memory.UsedLiveries.clear();
    memory.CarsInReserve.clear();
    std::erase_if(Player().Inventory.Items, [](const auto& card) { return card->ItemType() == InventoryItem::CAR; });
    Player().SetTutorialStep(TutorialState::FIRST_CAR_CHOICE);
    ComeHome();
    System<BottomPanelController>().OnWorkshopClicked(false);
    Press(CardOf(Missing()->Id()));
    Press("RightButton");
    world.AdvanceFor(1);
    // The part goes in while the car is already on show, so that the values on the screen have to
    // follow when he chooses.
    BuildPartIn();
    Press("Choose");
    ExpectSum();
    // Whatever else happens on the way.
    world.AdvanceFor(3);
    // Leaves for the facilities while the choice is still being celebrated. The tutorial must
    // reach its next step all the same and give the stage back.
    System<BottomPanelController>().OnFacilitiesClicked();
    WaitUntil([] { return Player().User.TutoState == TutorialState::HQ_ENTER_GARAGE; }, "the next step", 30);
    EXPECT_FALSE(System<HomeStage>().IsTaken());
    ExpectOrder(1);
    EXPECT_EQ(memory.UsedLiveries.at(Driven()), Driven() * 100 + 1);
}

TEST_F(CarsAtHome, ADeliveryCanBeWaitedFor) {
    const int32_t car = Missing()->Id();
    TimedJobs& jobs = System<TimedJobs>();
    // The order ends in an hour, so that the workshop still shows it as on its way.
    jobs.AddTimedEvent({.EventID = "CarOrder", .ItemID = car, .EndTime = Now() + std::chrono::hours{1}});
    garage.CarToShow = car;
    Press("Workshop");
    Press("Delivery");
    EXPECT_EQ(Popup(), "FastTracking");
    System<PopupController>().ClosePopup();
    // He looks at another car when the delivery comes. The podium must turn back to the one
    // delivered, and the done event must be used up.
    Press("RightButton");
    jobs.SetEventDone(jobs.GetTimedEvents("CarOrder").front());
    world.AdvanceFor(1);
    EXPECT_THAT(jobs.GetDoneEvents("CarOrder"), IsEmpty());
    EXPECT_EQ(System<GaragePodium>().Car()->Object().Name(), "Car" + std::to_string(car));
}

TEST_F(CarsAtHome, JokersAreGivenToACar) {
    GarageMemory& memory = Player().Part<GarageMemory>();
    const auto car = Missing();
    memory.JokersPerCarCategory = {1, 0, 0, 0, 0};
    // Two categories have jokers, three in all, unless the car is of category 0: then its 2
    // replaces the 1.
    memory.JokersPerCarCategory[static_cast<size_t>(car->GTcategory())] = 2;
    ComeHome();
    WaitUntil([] { return System<WorkshopUI>().IsJokerMode(); }, "the jokers");
    // Who is sent elsewhere gets there. They ask again when he comes to the cars.
    EventService::Raise(OnWorkshopWanted{OnWorkshopWanted::View::Drivers});
    world.AdvanceFor(1);
    EXPECT_TRUE(world.Find<DriversDepartementController>());
    Press("ToCars");
    EXPECT_TRUE(System<WorkshopUI>().IsJokerMode());
    // All at once where a car lacks as many, else one by one.
    for (int i = 0; i < 5 && System<WorkshopUI>().IsJokerMode(); ++i) {
        // Made anew in each round, since the counts have changed and another category may be next.
        JokerBlueprints jokers;
        Press(CardOf(jokers.GetCars(*jokers.FindCategory()).back()->Id()));
        // The first round takes the single button, the later ones the button for several where it
        // can be pressed, so that both ways are tried.
        Press(i == 0 ? "GiveJoker" : CanPress("GiveJokers") ? "GiveJokers" : "GiveJoker");
        world.AdvanceFor(2);
        PressBack();
    }
    EXPECT_THAT(memory.JokersPerCarCategory, testing::Each(0));
    Press("HQ");
    // A last press at home, to see that nothing of the joker mode still lies over it.
    Press("EquippedCar");
}

// Each card of a car leads to it in its own paint, in which he can drive it.
TEST_F(CarsAtHome, AreTakenInTheLiveryOfTheirCard) {
    GarageMemory& memory = Player().Part<GarageMemory>();
    const int32_t car = Driven();
    const int32_t other = car * 100 + 2;
    // He starts in the first livery, so that the first round is a real change and the second one
    // leads back.
    memory.UsedLiveries[car] = car * 100 + 1;
    if (!Contains(memory.OwnedLiveries, other)) {
        memory.OwnedLiveries.push_back(other);
    }
    BuildPartIn();
    for (const int32_t livery : {other, car * 100 + 1}) {
        Press("Workshop");
        PressCard(livery);
        EXPECT_EQ(LiveryOnPodium(), livery);
        Press("Drive");
        ExpectSum();
        // The paint changes but the car stays the same.
        EXPECT_EQ(garage.LiveryOf(car), livery);
        EXPECT_EQ(Driven(), car);
        Press("HQ");
    }
    // The popup shows the equipped car too, and must show it in the livery taken last.
    System<PopupController>().Open("TeamNamePopup");
    EXPECT_EQ(world.Find<TeamNamePopup>()->mainImage->picture,
              CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, garage.LiveryOf(car)));
}

// Of two jokers a car that lacks one takes one, and comes home. There the other one asks again.
TEST_F(CarsAtHome, OneThatLacksAJokerLeavesTheOther) {
    GarageMemory& memory = Player().Part<GarageMemory>();
    constexpr int32_t kCategory = 2;
    const auto car = JokerBlueprints().GetCars(kCategory).front();
    // Brings the car to one below its threshold: with 4 of 10 it gets 5 and stands at 9.
    Player().GiveCard(car->Id(), car->CardThreshold - car->Count() - 1);
    memory.JokersPerCarCategory.assign(5, 0);
    // A reference into the list, so that the count can be read again after the show. It holds as
    // long as the list isn't resized, which is why assign comes first.
    int32_t& jokers = memory.JokersPerCarCategory[kCategory] = 2;
    ComeHome();
    WaitUntil([] { return System<WorkshopUI>().IsJokerMode(); }, "the jokers");
    // Cars that he has already need no blueprint, and their cards can't be pressed while the
    // jokers ask.
    for (const int32_t complete : garage.CarsAtHome()) EXPECT_NE(Obstacle(CardOf(complete)), "") << complete;
    Press(CardOf(car->Id()));
    Press("GiveJoker");
    WaitUntil([] { return !PurchaseShow::IsRunning(); }, "the end of the show", 20);
    EXPECT_EQ(Driven(), car->Id());
    EXPECT_EQ(jokers, 1);
    WaitUntil([] { return System<WorkshopUI>().IsJokerMode(); }, "the question about the other one", 20);
}

TEST_F(CarsAtHome, WearWhatTheyShouldWhateverIsTried) {
    const int32_t driven = Driven();
    garage.CarToShow = driven;
    Press("Workshop");
    // A fixed seed gives the same sixty steps in each run.
    Random random(7);
    for (int step = 0; step < 60; ++step) {
        const char* control =
            std::array{"LeftButton", "RightButton", "Liveries"}[static_cast<size_t>(random.Range(0, 3))];
        if (control == std::string_view("Liveries")) {
            const SceneObject& row = System<WorkshopUI>().liveries->Object();
            const auto place = static_cast<size_t>(random.Range(0, 3));
            // The row can be hidden, or shorter than the number drawn. Such a step just lets time
            // pass.
            if (row.IsActive() && place < row.Children().size()) {
                if (const auto* icon = row.Children()[place]->Get<Rectangle>()) Tap(icon->ScreenRect().Center());
            }
        } else if (CanPress(control)) {
            Press(control);
        }
        // Waits 0, 0.2, 0.4 or 0.6 seconds, so that some presses come while the last change is
        // still under way.
        world.AdvanceFor(random.Range(0, 4) * 0.2);
    }
    world.AdvanceFor(1);
    // Kept for the message below: it tells what the podium wore when he left.
    const int32_t before = LiveryOnPodium();
    Press("HQ");
    world.AdvanceFor(1);
    // What was tried on must not stick to the models at home: each wears what the garage has on
    // record.
    for (const int32_t car : garage.CarsAtHome()) {
        EXPECT_EQ(System<MainViewCarManager>().FindCar(car)->CurrentLivery(), garage.LiveryOf(car));
    }
    garage.CarToShow = driven;
    Press("Workshop");
    // The object is named after its car: Car1016 without its first three letters is 1016.
    const int32_t shown = std::stoi(System<GaragePodium>().Car()->Object().Name().substr(3));
    EXPECT_EQ(LiveryOnPodium(), garage.LiveryOf(shown)) << "it came with " << before;
    EXPECT_FALSE(System<GaragePodium>().Car()->IsFading());

    const int32_t worn = LiveryOnPodium();
    const auto icons = System<WorkshopUI>().liveries->Object().Children();
    ASSERT_GT(icons.size(), 1u);
    // Picks an icon other than the one worn: the second if he wears the first livery, else the
    // first.
    Tap(icons[worn % 100 == 1 ? 1 : 0]->Get<Rectangle>()->ScreenRect().Center());
    world.AdvanceFor(1);
    EXPECT_NE(LiveryOnPodium(), worn) << "the row doesn't answer any more";
}

// On the podium and at home, from all sides. Nothing can be pressed before it is over.
TEST_F(CarsAtHome, ChangeIntoANewLiveryBeforeThePlayersEyes) {
    const int32_t car = Driven();
    for (const bool isInShop : {false, true}) {
        garage.CarToShow = car;
        if (isInShop) Press("Workshop");
        world.AdvanceFor(1);
        CarLiverySwapper& model = isInShop ? *System<GaragePodium>().Car() : *System<MainViewCarManager>().FindCar(car);
        // Two different liveries, so that the second round buys one that the first hasn't brought
        // already.
        const int32_t livery = car * 100 + (isInShop ? 3 : 2);
        EXPECT_TRUE(System<EconomyService>().BuyLivery(livery, Currency::Credits(0)));
        // The checks follow the course of the show: after 1.25 seconds the camera has its place,
        // after 2 the paint is fading, and after 6 it is over and the stage is free.
        world.AdvanceFor(1.25);
        if (!isInShop) {
            const Vector3 eye = System<CarSelectionCamera>().cameras.front()->Object().WorldPose().position;
            const Box hall = world.FindObject("Walls")->Get<ModelView>()->Bounds();
            // The camera must stand within the hall's width, or a wall would hide the car.
            EXPECT_LT(std::abs(eye.x), hall.High().x) << "no wall stands before it";
            const CarLiverySwapper& other = *System<MainViewCarManager>().FindCar(garage.CarsAtHome()[1]);
            EXPECT_EQ(other.Object().Get<ModelView>()->opacity, 0) << "nor another car";
        }
        world.AdvanceFor(0.75);
        EXPECT_TRUE(model.IsFading());
        EXPECT_TRUE(System<HomeStage>().IsTaken());
        EXPECT_NE(Obstacle("HQ"), "");
        world.AdvanceFor(4);
        EXPECT_FALSE(System<HomeStage>().IsTaken());
        EXPECT_EQ(model.CurrentLivery(), livery);
        Press("HQ");
    }
}

// From their building to all of them: one is put into each seat and raised until a level comes.
TEST_F(CarsAtHome, DriversAreSeatedAndRaisedInTheWorkshop) {
    const auto rookie = Player().Inventory.GetUnusedItems(InventoryItem::DRIVER).front();
    // A car of which a pack has brought blueprints waits on.
    garage.CarToShow = Driven();
    EventService::Raise(OnWorkshopWanted{OnWorkshopWanted::View::Drivers});
    world.AdvanceFor(1);
    ASSERT_TRUE(world.Find<DriversDepartementController>());
    EXPECT_EQ(Popup(), "");
    // Offers the rookie for a seat. He is then assigned to one after the other and must end in the
    // second, while the first isn't left empty.
    world.Find<DriversDepartementController>()->seats.front()->driver->OnButtonInvoke(rookie);
    for (const char* seat : {"SeatLeft/Assign", "SeatRight/Assign"}) Press(seat);
    EXPECT_EQ(DriverIn(DriverInventory::kSecondDriver), rookie);
    ASSERT_NE(DriverIn(DriverInventory::kFirstDriver), nullptr);

    // Enough cards for the next level, so that the upgrade can be pressed.
    rookie->SetCount(rookie->CardThreshold);
    Press("Back");
    world.Find<DriversDepartementController>()->seats.back()->driver->OnButtonInvoke(rookie);
    const int32_t level = rookie->Level;
    const int32_t cash = Cash();
    // The price is asked before the upgrade, as it is worked out from the driver as he is now.
    const Currency cost = System<ItemLevelingService>().Cost(*rookie);
    LevelUpService& levels = System<LevelUpService>();
    // Leaves him one point short of the next level: if that takes 300 and he has 250, he gets 49.
    // The upgrade's own XP then brings the level, and with it the way home.
    levels.AddXP(levels.PlayerLevelToXP(Player().User.Level) - Player().User.XP - 1);
    Press("Upgrade");
    EXPECT_EQ(rookie->Level, level + 1);
    EXPECT_EQ(Cash(), cash - cost.Value);
    WaitUntil([] { return FindSystem<BottomPanelController>()->IsSelected(FindSystem<BottomPanelController>()->hq); },
              "the way home to the new level");
}

// On the first look too, when nothing has been scrolled yet.
TEST_F(CarsAtHome, AndDriversHaveTheirPicturesWhereTheyCanBeSeen) {
    Player().SetTutorialStep(TutorialState::FIRST_CAR_CHOICE);
    System<BottomPanelController>().OnWorkshopClicked(true);
    // Just a tenth of a second, with no scrolling: the pictures must come from the first layout of
    // the list.
    world.AdvanceFor(0.1);
    EXPECT_TRUE(world.Find<CarCardUI>()->carImage->picture);
    Player().SetTutorialStep(TutorialState::DONE_MARKETING);
    EventService::Raise(OnWorkshopWanted{OnWorkshopWanted::View::Drivers});
    world.AdvanceFor(0.1);
    const auto drivers = world.Find<CategoryGrid>()->Object().GetAllBelow<DriverCardUI>();
    EXPECT_TRUE(drivers.front()->face->picture->picture);
    // The last card lies out of sight and has no picture yet. Pictures are given to cards as they
    // come near.
    EXPECT_FALSE(drivers.back()->face->picture->picture);
}

// At the list's end too, where it stands again once it has been filled anew.
TEST_F(CarsAtHome, KeepTheirPicturesWhenOneIsDriven) {
    // A copy, because driving a car changes the order of the original. The driven one is taken
    // out, so that each round changes the car.
    std::vector<int32_t> cars = Player().Part<GarageMemory>().PurchasedCars;
    std::erase(cars, Driven());
    // Highest category first, which makes the first two the cars that the rounds look for under
    // the last tab.
    std::ranges::sort(cars, std::greater(),
                      [](int32_t id) { return System<DatabaseService>().GetItemFromDB(id)->GTcategory(); });
    for (const int32_t car : {cars[0], cars[1]}) {
        Press("Workshop");
        Press("Category4");
        PressCard(car * 100 + 1);
        Press("ToCarStrip");
        world.AdvanceFor(1);
        Press("CloseStrip");
        world.AdvanceFor(1);
        Press("Drive");
        world.AdvanceFor(2);
        const CategoryGrid& grid = *world.Find<CategoryGrid>();
        for (const CarCardUI* card : grid.Object().GetAllBelow<CarCardUI>()) {
            // Works both ways: a card near the visible part must have its picture, and one far
            // from it must have none.
            EXPECT_EQ(card->carImage->picture != nullptr, grid.IsNear(card->Object())) << card->Object().Name();
        }
        Press("HQ");
    }
}

// The whole program, which ends without notice and begins anew.
class TwelveCars : public HomeTest {
protected:
    TwelveCars() : HomeTest({.isBeginner = true, .celebrates = false}) {
        System<Settings>().SetInt("FirstOpenWorkshop", 0);
        // Stops giving when he has twelve, counting those that he has from the start.
        for (const auto& car : System<DatabaseService>().GetAllCars()) {
            if (!car->Inactive() && Cars().size() < 12) Garage().ObtainCar(car->Id());
        }
        world.AdvanceFor(3);
    }

    // Functions rather than references kept in the fixture, so that they still answer rightly
    // after the program has begun anew.
    static GarageManager& Garage() { return System<GarageManager>(); }
    static const std::vector<int32_t>& Cars() { return Player().Part<GarageMemory>().PurchasedCars; }
    // When all of it is kept.
    void EndSuddenly() {
        world.AdvanceFor(3);
        BeginAnew();
    }
    // Each returns the car that he has chosen.
    int32_t TakeByBigCard(size_t place) {
        // Each of the three ways notes the car before it is taken, since taking it puts it first
        // and moves the others.
        const int32_t car = Cars()[place];
        Garage().CarToShow = car;
        Press("Workshop");
        Press("Blueprints");
        Press("Equip");
        Press("HQ");
        return car;
    }
    // Counts from 1, as place 0 is the car that he drives. For place 3 it presses left once and
    // right twice.
    int32_t TakeInTheGarage(size_t place) {
        Press("EquippedCar");
        Press("Selection/LeftArrow");
        for (size_t i = 1; i < place; ++i) Press("Selection/RightArrow");
        const int32_t car = Cars()[place];
        Press("Selection/SelectButton");
        return car;
    }
    // Counts from 0 within the reserve. The last press sends the car at the front of the garage
    // away in exchange.
    int32_t TakeFromTheReserve(size_t place) {
        Press("EquippedCar");
        Press("Selection/ReserveButton");
        for (size_t i = 0; i < place; ++i) Press("ReserveUI/RightArrow");
        const int32_t car = Garage().CarsInReserve()[place];
        Press("ReserveUI/SelectButton");
        Press("Car0");
        return car;
    }
    // Compares what can go apart: the equipped card, the list and its front, the car that a race
    // would take, and the model with its livery. The set shows that the collection is still the
    // same twelve.
    static void ExpectToDrive(int32_t wanted, const std::set<int32_t>& all) {
        const PlayerInventory& inventory = Player().Inventory;
        const auto car = inventory.GetEquippedCar();
        ASSERT_NE(car, nullptr);
        EXPECT_EQ(car->Id(), wanted);
        EXPECT_EQ(inventory.GetEquipedItemsByType(InventoryItem::CAR).size(), 1u);
        EXPECT_EQ(Cars().size(), all.size());
        EXPECT_EQ(std::set(Cars().begin(), Cars().end()), all);
        EXPECT_EQ(Cars().front(), wanted);
        EXPECT_EQ(GetCarFor(car->GTcategory()), car) << "another one races";
        const CarLiverySwapper* model = System<MainViewCarManager>().FindCar(wanted);
        ASSERT_NE(model, nullptr);
        EXPECT_EQ(System<MainViewCarManager>().CarAt(0), wanted);
        EXPECT_EQ(model->CurrentLivery(), GetUsedLivery(wanted));
    }
};

TEST_F(TwelveCars, AreDrivenInAnyOrderAndNoneIsLost) {
    // Noted once, before anything is driven, and compared with after each turn.
    const std::set<int32_t> all(Cars().begin(), Cars().end());
    ASSERT_EQ(all.size(), 12u);
    Random random(3);
    for (int turn = 0; turn < 9; ++turn) {
        SCOPED_TRACE(turn);
        const auto place = static_cast<size_t>(random.Range(0, 3));
        int32_t car = 0;
        // The first three turns use each way once, the later ones draw one.
        switch (turn < 3 ? turn : random.Range(0, 3)) {
            // The drawn place of 0, 1 or 2 becomes 1, 5 or 9 in the list of twelve, so that the
            // big card reaches far down the list too.
            case 0: car = TakeByBigCard(1 + 4 * place); break;
            case 1: car = TakeInTheGarage(1 + place); break;
            default: car = TakeFromTheReserve(place);
        }
        world.AdvanceFor(1);
        ExpectToDrive(car, all);
        // Turns 3 and 7 go on to end the program. What was right before must be right again in the
        // new one, read from the files.
        if (turn % 4 != 3) continue;
        EndSuddenly();
        ExpectToDrive(car, all);
    }
}

} // namespace
} // namespace torvane
