/*
 * Drives the garage, its reserve and the car choice by taps, and checks that the chosen car is the
 * one equipped, shown at home and used for races. Choosing a car puts it at the front of the
 * purchased cars, so the places of the others shift and an expected id has to be read before the
 * button is pressed. The later fixture adds sudden ends of the program, after which the same car
 * must be driven and no car may be missing or doubled.
 */
#include "app/tests/CarsFixture.h"
#include "cards/screens/CardEvents.h"
#include "core/events/EventService.h"
#include "engine/scene/view/CameraBrain.h"
#include "garage/screens/liveries/CarSelectionCamera.h"
#include "race/entry/rules/RaceCar.h"

namespace torvane {
namespace {

TEST_F(CarsAtHome, AreDrivenFromTheGarageAndTheReserve) {
    const size_t count = Player().Part<GarageMemory>().PurchasedCars.size();
    // There have to be more cars than the garage holds, or the reserve would have none to offer.
    ASSERT_GT(count, GarageManager::MAXGARAGECARS);
    for (int round = 0; round < 3; ++round) {
        Press("EquippedCar");
        Press("Selection/LeftArrow");
        Press("Selection/RightArrow");
        // Read before the selection, since that reorders the list. One tap to the left and one to
        // the right lead to place 2.
        const int32_t chosen = garage.CarsAtHome()[2];
        Press("Selection/SelectButton");
        world.AdvanceFor(1);
        EXPECT_EQ(Driven(), chosen);
        ExpectOrder(count);

        Press("EquippedCar");
        Press("Selection/ReserveButton");
        Press("ReserveUI/RightArrow");
        const int32_t waiting = garage.CarsInReserve()[1];
        Press("ReserveUI/SelectButton");
        // The one that he drives makes room.
        Press("Car0");
        world.AdvanceFor(1);
        EXPECT_EQ(Driven(), waiting);
        // The two cars change places: the one driven until now stands exactly where the new one
        // waited, not at the end of the reserve.
        EXPECT_EQ(garage.CarsInReserve()[1], chosen);
        ExpectOrder(count);
    }
}

TEST_F(CarsAtHome, AreLeftFromWhereADragHasTurnedTheView) {
    Press("EquippedCar");
    Drag(world.screen.Size() / 2, {world.screen.Size().x * 0.4f, 0});
    world.AdvanceFor(2);
    const auto eye = [this] { return world.Find<CameraBrain>()->Object().WorldPose().position; };
    const Vector3 before = eye();
    System<CarSelectionCamera>().RightButtonClicked();
    world.AdvanceFor(0.05);
    // Measured after only 0.05 seconds, while the camera has hardly started to move. A greater
    // distance would mean that it jumped from the dragged view to another one before it set off.
    EXPECT_LT(Distance(eye(), before), 0.3f);
}

TEST_F(CarsAtHome, AreLeftByTheBackKeyWhichAsksNothingBeforeTheHomeItself) {
    const auto answer = [this] {
        PressBack();
        world.AdvanceFor(1);
        return Popup();
    };
    for (const bool isInReserve : {false, true}) {
        Press("EquippedCar");
        // He flies there.
        world.AdvanceFor(1);
        if (isInReserve) Press("Selection/ReserveButton");
        EXPECT_EQ(answer(), "");
        // An empty answer means that nothing covers the button, so he is really back home and the
        // next round can press it.
        EXPECT_EQ(Obstacle("EquippedCar"), "");
    }
    EventService::Raise(OnBigCardWanted{.item = Player().Inventory.GetEquippedCar()});
    world.AdvanceFor(1);
    EXPECT_EQ(answer(), "");
    EXPECT_EQ(world.FindObject("BigCard(Clone)"), nullptr);
    // With the card gone, the next key press asks whether to quit, and one more takes that
    // question away again.
    EXPECT_EQ(answer(), "QuitGameConfirmationPopup");
    EXPECT_EQ(answer(), "");
    Press("BottomPanel/Workshop");
    EXPECT_EQ(answer(), "QuitGameConfirmationPopup") << "there it is a tab like the others";
}

TEST(BeginnersHome, ShowsTheCarOfHisFirstRacesUntilHeHasOne) {
    PlayerAtHome home({.isBeginner = true});
    // Both the items and the purchased cars are emptied, because either could still name a car of
    // his own.
    PlayerAtHome::Player().Inventory.Items.clear();
    PlayerAtHome::Player().Part<GarageMemory>().PurchasedCars.clear();
    home.ComeHome();
    EXPECT_EQ(System<MainViewCarManager>().CarAt(0), kFirstCar);
    const auto& cars = System<DatabaseService>().GetAllCars();
    // The comparison serves as an index. If the first car in the list is kFirstCar it is 1 and
    // picks the second car, otherwise it is 0 and picks the first, so the result differs from
    // kFirstCar.
    const int32_t own = cars[cars.front()->Id() == kFirstCar]->Id();
    System<GarageManager>().ObtainCar(own);
    EXPECT_EQ(System<MainViewCarManager>().CarAt(0), own);
    EXPECT_EQ(System<MainViewCarManager>().CountCars(), 1u);
    PlayerAtHome::Player().SetTutorialStep(TutorialState::HQ_PRESENTATION);
    System<GarageManager>().ObtainCar(cars.back()->Id());
    EXPECT_EQ(System<MainViewCarManager>().CarAt(0), kFirstCar) << "in the lessons before he may choose";
    // The two cars he has obtained and the one of the lessons, which stands in front of them.
    EXPECT_EQ(System<MainViewCarManager>().CountCars(), 3u);
}

// The whole program, which ends without notice and begins anew.
class TwelveCars : public HomeTest {
protected:
    TwelveCars() : HomeTest({.isBeginner = true, .celebrates = false}) {
        // The count is read anew for each car, so the loop stops giving at twelve and passes over
        // inactive cars without counting them.
        for (const auto& car : System<DatabaseService>().GetAllCars()) {
            if (!car->Inactive() && Cars().size() < 12) Garage().ObtainCar(car->Id());
        }
        world.AdvanceFor(3);
    }

    static GarageManager& Garage() { return System<GarageManager>(); }
    static const std::vector<int32_t>& Cars() { return Player().Part<GarageMemory>().PurchasedCars; }
    // When all of it is kept.
    void EndSuddenly() {
        world.AdvanceFor(3);
        BeginAnew();
    }
    // Each returns the car that he has chosen.
    int32_t TakeByBigCard(size_t place) {
        // Read first, because equipping moves this car to the front and the place then belongs to
        // another one.
        const int32_t car = Cars()[place];
        Garage().CarToShow = car;
        Press("Workshop");
        Press("Blueprints");
        Press("Equip");
        Press("HQ");
        return car;
    }
    int32_t TakeInTheGarage(size_t place) {
        Press("EquippedCar");
        Press("Selection/LeftArrow");
        // The tap to the left leads from the driven car to place 1, and each tap to the right goes
        // one further. Place 3 therefore takes one tap to the left and two to the right. The place
        // has to be at least 1, since 0 is the car he drives already.
        for (size_t i = 1; i < place; ++i) Press("Selection/RightArrow");
        const int32_t car = Cars()[place];
        Press("Selection/SelectButton");
        return car;
    }
    int32_t TakeFromTheReserve(size_t place) {
        Press("EquippedCar");
        Press("Selection/ReserveButton");
        // The reserve opens at its first car, so place 2 takes two taps. Car0 is then the driven
        // car, which gives up its room.
        for (size_t i = 0; i < place; ++i) Press("ReserveUI/RightArrow");
        const int32_t car = Garage().CarsInReserve()[place];
        Press("ReserveUI/SelectButton");
        Press("Car0");
        return car;
    }
    // Compares the places where the choice is recorded: the equipped item, the front of the
    // purchased cars, the car for races of its category, and the model at home with its livery.
    // They are written separately, so one could lag behind the others after a sudden end.
    static void ExpectToDrive(int32_t wanted, const std::set<int32_t>& all) {
        const PlayerInventory& inventory = Player().Inventory;
        const auto car = inventory.GetEquippedCar();
        ASSERT_NE(car, nullptr);
        EXPECT_EQ(car->Id(), wanted);
        EXPECT_EQ(inventory.GetEquipedItemsByType(InventoryItem::CAR).size(), 1u);
        EXPECT_EQ(Cars().size(), all.size());
        // The size and the set are both needed. A doubled car would be lost in the set but raise
        // the size, and a car exchanged for another would keep the size but change the set.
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
    const std::set<int32_t> all(Cars().begin(), Cars().end());
    ASSERT_EQ(all.size(), 12u);
    // A fixed seed, so that a failing turn comes again in the same way.
    Random random(3);
    for (int turn = 0; turn < 9; ++turn) {
        SCOPED_TRACE(turn);
        const auto place = static_cast<size_t>(random.Range(0, 3));
        int32_t car = 0;
        // The first three turns try each way once, whatever the random numbers are, and the later
        // ones mix them.
        switch (turn < 3 ? turn : random.Range(0, 3)) {
            // Spreads the choice over the whole list: place 0 gives car 1, place 1 gives car 5 and
            // place 2 gives car 9. Car 0 is left out because he drives it already.
            case 0: car = TakeByBigCard(1 + 4 * place); break;
            case 1: car = TakeInTheGarage(1 + place); break;
            default: car = TakeFromTheReserve(place);
        }
        world.AdvanceFor(1);
        ExpectToDrive(car, all);
        // Ends the program after turns 3 and 7 only, so that choices also follow each other within
        // one run.
        if (turn % 4 != 3) continue;
        EndSuddenly();
        ExpectToDrive(car, all);
    }
}

} // namespace
} // namespace torvane
