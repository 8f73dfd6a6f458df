/*
 * Follows a car from its blueprints to its place at home, by the ways that lead there: unlocking
 * it, paying for the last blueprint, the store, a promise kept after a restart, a timed delivery,
 * the first choice of a new player, and jokers. The tests set up the player's cards and memory
 * directly, then press what he would press, and wait for the show that presents a new car.
 * Afterwards they check which car is driven, which livery it wears, and that the stage has been
 * given back.
 */
#include "app/tests/CarsFixture.h"
#include "cards/rules/PackQueue.h"
#include "core/events/EventService.h"
#include "core/kinds/LiveryId.h"
#include "core/time/GameClock.h"
#include "garage/rules/GarageRequests.h"
#include "garage/rules/JokerBlueprints.h"
#include "garage/rules/LiverySale.h"
#include "garage/screens/PurchaseShow.h"
#include "garage/screens/departments/DriversDepartementController.h"
#include "player/time/TimedJobs.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

TEST_F(CarsAtHome, ANewCarIsUnlockedAndComesHome) {
    const auto car = Missing();
    // Gives him as many blueprints as the car needs, so that it can be unlocked at once.
    Player().GiveCard(car->Id(), car->CardThreshold);
    Press("Workshop");
    Press(CardOf(car->Id()));
    EXPECT_EQ(System<GaragePodium>().Car()->Object().Name(), "Car" + std::to_string(car->Id()));
    // The strip lets him try on what he can't have.
    const int32_t rare = LiveryIdOf(car->Id(), 3);
    ASSERT_FALSE(LiverySale(rare).IsShown());
    // Calls what a choice in the strip would call, with a livery that isn't on sale.
    System<WorkshopUI>().strip->miniInventory->chosen({.car = car, .livery = rare});
    world.AdvanceFor(1);
    EXPECT_EQ(LiveryOnPodium(), rare);
    Press("Unlock");
    EXPECT_TRUE(System<HomeStage>().IsTaken());
    WaitUntil([] { return !PurchaseShow::IsRunning(); }, "the end of the show", 20);
    EXPECT_EQ(Driven(), car->Id());
    // The livery that he tried on doesn't come along: the car arrives in its first one.
    EXPECT_EQ(garage.LiveryOf(car->Id()), LiveryIdOf(car->Id(), 1));
    // The stage is released shortly after the show has ended, not in the same moment.
    world.AdvanceFor(0.1);
    EXPECT_FALSE(System<HomeStage>().IsTaken());
    Press("EquippedCar");
}

TEST_F(CarsAtHome, OneWhoseLastBlueprintIsBoughtForMoneyComesHome) {
    const auto car = Missing();
    // One blueprint short, so the one that he pays for completes the car.
    Player().GiveCard(car->Id(), car->CardThreshold - 1);
    // Tells the workshop which car to open with, and so has to be set before it is entered.
    garage.CarToShow = car->Id();
    Press("Workshop");
    Press("InMoney");
    WaitUntil([&] { return garage.IsPurchased(car->Id()); }, "the car");
    Press("HQ");
    // The car is his while he is still in the workshop, and its show is awaited after his return
    // home.
    WaitUntil([] { return PurchaseShow::IsRunning(); }, "its show");
    EXPECT_EQ(Driven(), car->Id());
}

// He reads the offer for a livery that he would unlock it in.
TEST_F(CarsAtHome, OneThatTheStoreBringsMeanwhileComesOnce) {
    const int32_t car = Missing()->Id();
    Player().GiveCard(car, Missing()->CardThreshold);
    const int32_t livery = LiveryIdOf(car, 2);
    garage.CarToShow = {car, livery};
    Press("Workshop");
    Press("BuyLivery");
    Await("ValidationPopup/Confirm");
    // Happens behind the open popup: by the time he confirms, the car is already his. Confirming
    // must then put the livery on without a show for a car that has already come.
    garage.UnlockCar(car);
    Press("ValidationPopup/Confirm");
    EXPECT_FALSE(PurchaseShow::IsRunning());
    EXPECT_EQ(garage.LiveryOf(car), livery);
}

TEST_F(CarsAtHome, OneThatWasPromisedComesAlsoWhenTheProgramHasEndedBefore) {
    const int32_t car = Missing()->Id();
    Player().GiveCard(car);
    // The promise is recorded, but the car isn't given yet. The time that passes next lets this
    // settle before the program begins again.
    garage.Overrides.AddCarUnlockOverride(car, {});
    world.AdvanceFor(3);
    BeginAnew();
    // Asks the system for its garage instead of using the fixture's reference, which was taken
    // before the new start.
    WaitUntil([car] { return System<GarageManager>().IsPurchased(car); }, "the car", 20);
}

TEST_F(CarsAtHome, ADeliveryCanBeWaitedFor) {
    const int32_t car = Missing()->Id();
    TimedJobs& jobs = System<TimedJobs>();
    // Due in an hour, so the car is still on its way when he looks at it and he is offered to
    // speed it up.
    jobs.AddTimedEvent({.EventID = "CarOrder", .ItemID = car, .EndTime = Now() + std::chrono::hours{1}});
    garage.CarToShow = car;
    Press("Workshop");
    Press("Delivery");
    EXPECT_EQ(Popup(), "FastTracking");
    System<PopupController>().ClosePopup();
    Press("RightButton");
    // Ends the delivery without waiting for the hour.
    jobs.SetEventDone(jobs.GetTimedEvents("CarOrder").front());
    world.AdvanceFor(1);
    // The finished order must have been used up, or it would be handled again.
    EXPECT_THAT(jobs.GetDoneEvents("CarOrder"), testing::IsEmpty());
    EXPECT_EQ(System<GaragePodium>().Car()->Object().Name(), "Car" + std::to_string(car));
}

TEST_F(CarsAtHome, BeginWithOneThatThePlayerChooses) {
    // Takes away everything that makes him an owner of cars. They are kept in several places, in
    // this memory and among the items of the inventory, and all have to agree before the tutorial
    // can begin.
    GarageMemory& memory = Player().Part<GarageMemory>();
    memory.PurchasedCars.clear();
    memory.PayToPlayCars.clear();
    memory.UsedLiveries.clear();
    memory.CarsInReserve.clear();
    std::erase_if(Player().Inventory.Items, [](const auto& card) { return card->ItemType() == InventoryItem::CAR; });
    Player().SetTutorialStep(TutorialState::FIRST_CAR_CHOICE);
    // Comes home after the changes, so that it is built from them.
    ComeHome();
    System<BottomPanelController>().OnWorkshopClicked(false);
    Press(CardOf(Missing()->Id()));
    Press("RightButton");
    world.AdvanceFor(1);
    BuildPartIn();
    Press("Choose");
    ExpectSum();
    // Whatever else happens on the way.
    world.AdvanceFor(3);
    System<BottomPanelController>().OnFacilitiesClicked();
    // The next step of the tutorial comes by itself, so it is waited for, up to a limit.
    WaitUntil([] { return Player().User.TutoState == TutorialState::HQ_ENTER_GARAGE; }, "the next step", 30);
    EXPECT_FALSE(System<HomeStage>().IsTaken());
    ExpectOrder(1);
    // The chosen car has a livery on record, its first, although the list was emptied above.
    EXPECT_EQ(memory.UsedLiveries.at(Driven()), LiveryIdOf(Driven(), 1));
}

// He taps as fast as they come. A joker stands in for the last blueprint of a car.
TEST_F(CarsAtHome, PacksAndAJokerBringANewOne) {
    GarageMemory& memory = Player().Part<GarageMemory>();
    const auto car = Missing();
    const int32_t category = car->GTcategory();
    PackQueue& packs = System<PackQueue>();
    const int32_t before =
        Player().Inventory.HasItem(car->Id()) ? Player().Inventory.GetItemById(car->Id())->Count() : 0;
    // Leaves exactly one blueprint for the joker. With a threshold of 10 and 3 in hand, 6 come
    // from the packs, which makes 9.
    const auto missing = static_cast<size_t>(car->CardThreshold - before - 1);
    memory.JokersPerCarCategory.assign(5, 0);
    memory.JokersPerCarCategory[static_cast<size_t>(category)] = 1;
    packs.AddIndividualCardsToQueue(std::vector<int32_t>(missing, car->Id()));
    packs.AddIndividualCardsToQueue({2100, 2110, 100 + category});
    // Taps the middle of the screen until the workshop opens by itself. The limit keeps the test
    // from running forever if it doesn't.
    for (int i = 0; i < 400 && !System<WorkshopUI>().IsOpen(); ++i) Tap(world.screen.Size() / 2);
    EXPECT_TRUE(System<WorkshopUI>().IsJokerMode());
    Press(CardOf(car->Id()));
    Press("GiveJoker");
    EXPECT_THAT(memory.JokersPerCarCategory, testing::Each(0));
    EXPECT_TRUE(PurchaseShow::IsRunning()) << "it is complete, and comes home at once";
    // A tap ends the show as soon as it can.
    for (int i = 0; i < 600 && PurchaseShow::IsRunning(); ++i) Tap(world.screen.Size() / 2);
    EXPECT_EQ(Driven(), car->Id());
    // Exactly the threshold, so neither the packs nor the joker gave one too many.
    EXPECT_EQ(Player().Inventory.GetItemById(car->Id())->Count(), car->CardThreshold);
    world.AdvanceFor(0.1);
    EXPECT_FALSE(System<HomeStage>().IsTaken());

    // The big card lets him take another one.
    const int32_t other = garage.CarsAtHome()[3];
    garage.CarToShow = other;
    Press("Workshop");
    Press("Blueprints");
    Press("Equip");
    EXPECT_EQ(Driven(), other);
}

TEST_F(CarsAtHome, JokersAreGivenToACar) {
    GarageMemory& memory = Player().Part<GarageMemory>();
    const auto car = Missing();
    memory.JokersPerCarCategory = {1, 0, 0, 0, 0};
    // For category 2 this makes 1, 0, 2, 0, 0. For the first category the 2 replaces the 1, and
    // there is just one kind to give.
    memory.JokersPerCarCategory[static_cast<size_t>(car->GTcategory())] = 2;
    ComeHome();
    WaitUntil([] { return System<WorkshopUI>().IsJokerMode(); }, "the jokers");
    // Who is sent elsewhere gets there. They ask again when he comes to the cars.
    EventService::Raise(OnWorkshopWanted{OnWorkshopWanted::View::Drivers});
    world.AdvanceFor(1);
    EXPECT_TRUE(world.Find<DriversDepartementController>());
    // Going back from the drivers leads to the cars, where the jokers that are still left ask
    // again.
    PressBack();
    EXPECT_TRUE(System<WorkshopUI>().IsJokerMode());
    // All at once where a car lacks as many, else one by one.
    for (int i = 0; i < 5 && System<WorkshopUI>().IsJokerMode(); ++i) {
        // Made anew in each round, so that it goes by the jokers that are left. A category is sure
        // to be found as long as the workshop asks for one.
        JokerBlueprints jokers;
        Press(CardOf(jokers.GetCars(*jokers.FindCategory()).back()->Id()));
        // The first round gives a single joker even where more could go at once, so that both
        // buttons get their turn where the numbers allow it.
        Press(i == 0 ? "GiveJoker" : CanPress("GiveJokers") ? "GiveJokers" : "GiveJoker");
        world.AdvanceFor(2);
        PressBack();
    }
    EXPECT_THAT(memory.JokersPerCarCategory, testing::Each(0));
    Press("HQ");
    Press("EquippedCar");
}

// Of two jokers a car that lacks one takes one, and comes home. There the other one asks again.
TEST_F(CarsAtHome, OneThatLacksAJokerLeavesTheOther) {
    GarageMemory& memory = Player().Part<GarageMemory>();
    constexpr int32_t kCategory = 2;
    const auto car = JokerBlueprints().GetCars(kCategory).front();
    // Fills the car up to one below its threshold: with 4 of 20 in hand he gets 15 more and has
    // 19.
    Player().GiveCard(car->Id(), car->CardThreshold - car->Count() - 1);
    memory.JokersPerCarCategory.assign(5, 0);
    // A reference into the list, so it shows what is left later on. It holds as long as the list
    // keeps its size, which is why the list is filled first.
    int32_t& jokers = memory.JokersPerCarCategory[kCategory] = 2;
    ComeHome();
    WaitUntil([] { return System<WorkshopUI>().IsJokerMode(); }, "the jokers");
    // Cars that are complete can't take a joker, so something must stand in the way of pressing
    // their cards.
    for (const int32_t complete : garage.CarsAtHome()) EXPECT_NE(Obstacle(CardOf(complete)), "") << complete;
    Press(CardOf(car->Id()));
    Press("GiveJoker");
    WaitUntil([] { return !PurchaseShow::IsRunning(); }, "the end of the show", 20);
    EXPECT_EQ(Driven(), car->Id());
    // The car took what it lacked and no more, though he had two.
    EXPECT_EQ(jokers, 1);
    WaitUntil([] { return System<WorkshopUI>().IsJokerMode(); }, "the question about the other one", 20);
}

} // namespace
} // namespace torvane
