#include "app/preview/SampleGame.h"
#include "cards/rules/PackQueue.h"
#include "core/scenes/ChangeScene.h"
#include "core/time/GameClock.h"
#include "engine/base/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/ScriptedPlayer.h"
#include "garage/screens/CarSelectionCamera.h"
#include "garage/screens/GaragePodium.h"
#include "garage/screens/PurchaseShow.h"
#include "garage/screens/WorkshopUI.h"
#include "player/time/TimedJobs.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/popups/PopupController.h"

#include <gmock/gmock.h>
#include <set>

namespace torvane {
namespace {

using testing::IsEmpty;

// The player at home among his cars, of which some wait in the reserve.
class CarsAtHome : public testing::Test {
protected:
    CarsAtHome() {
        world.screen.Resize({1126, 2000});
        System<Settings>().SetInt("FirstOpenWorkshop", 0);
    }
    ~CarsAtHome() override { EXPECT_THAT(errors.Texts(Log::Level::Error), IsEmpty()); }

    void ComeHome() {
        System<ChangeScene>().GoHome(false);
        taps.WaitUntil([this] { return world.scenes.IsLoaded("MainView_Extend"); }, "the home");
        world.AdvanceFor(2);
    }
    int32_t Driven() const { return player.Inventory.GetEquippedCar()->Id(); }
    int32_t LiveryOnPodium() const { return System<GaragePodium>().Car()->CurrentLivery(); }
    // The first of the lowest category that isn't the player's.
    std::shared_ptr<Item> Missing() const {
        for (const auto& car : System<DatabaseService>().GetAllCars()) {
            if (!car->Inactive() && !garage.IsPurchased(car->Id())) return car;
        }
        return nullptr;
    }
    void ExpectOrder(size_t count) const {
        const std::vector<int32_t>& cars = player.User.purchasedCars;
        EXPECT_EQ(std::set(cars.begin(), cars.end()).size(), count);
        EXPECT_EQ(cars.size(), count);
        EXPECT_EQ(cars.front(), Driven());
        EXPECT_EQ(System<MainViewCarManager>().CarAt(0), Driven());
        EXPECT_EQ(player.Inventory.GetEquipedItemsByType(InventoryItem::CAR).size(), 1u);
    }

    LogCapture errors;
    SampleGame game;
    World& world = game.world;
    UserService& player = System<UserService>();
    GarageManager& garage = System<GarageManager>();
    ScriptedPlayer taps;
};

TEST_F(CarsAtHome, AreDrivenFromTheGarageAndTheReserve) {
    ComeHome();
    const size_t count = player.User.purchasedCars.size();
    ASSERT_GT(count, GarageManager::MAXGARAGECARS);
    for (int round = 0; round < 3; ++round) {
        taps.Press("EquippedCar");
        taps.Press("Selection/LeftArrow");
        taps.Press("Selection/RightArrow");
        const int32_t chosen = garage.CarsAtHome()[2];
        taps.Press("Selection/SelectButton");
        world.AdvanceFor(1);
        EXPECT_EQ(Driven(), chosen);
        ExpectOrder(count);

        taps.Press("EquippedCar");
        taps.Press("Selection/ReserveButton");
        taps.Press("ReserveUI/RightArrow");
        const int32_t waiting = garage.CarsInReserve()[1];
        taps.Press("ReserveUI/SelectButton");
        // The one that he drives makes room.
        taps.Press("Car0");
        world.AdvanceFor(1);
        EXPECT_EQ(Driven(), waiting);
        EXPECT_EQ(garage.CarsInReserve()[1], chosen);
        ExpectOrder(count);
    }
}

TEST_F(CarsAtHome, ANewCarIsUnlockedAndComesHome) {
    const auto car = Missing();
    ComeHome();
    player.GiveCard(car->Id(), car->CardThreshold);
    taps.Press("Workshop");
    EXPECT_EQ(System<GaragePodium>().Car()->Object().Name(), "Car" + std::to_string(car->Id()));
    taps.Press("Unlock");
    EXPECT_TRUE(StageHold::IsHeld());
    taps.WaitUntil([] { return !PurchaseShow::IsRunning(); }, "the end of the show", 20);
    EXPECT_EQ(Driven(), car->Id());
    EXPECT_FALSE(StageHold::IsHeld());
    taps.Press("EquippedCar");
}

// He taps as fast as they come.
TEST_F(CarsAtHome, PacksBringTheLastBlueprintOfOne) {
    const auto car = Missing();
    ComeHome();
    PackQueue& packs = System<PackQueue>();
    packs.AddIndividualCardsToQueue(std::vector<int32_t>(static_cast<size_t>(car->CardThreshold), car->Id()));
    packs.AddIndividualCardsToQueue({2100, 2110, car->Id()});
    for (int i = 0; i < 200 && !System<WorkshopUI>().IsOpen(); ++i) taps.Tap(world.screen.Size() / 2);
    taps.Press("Unlock");
    // A tap ends the show as soon as it can.
    for (int i = 0; i < 600 && PurchaseShow::IsRunning(); ++i) taps.Tap(world.screen.Size() / 2);
    EXPECT_EQ(Driven(), car->Id());
    EXPECT_EQ(player.Inventory.GetItemById(car->Id())->Count(), car->CardThreshold + 1);
    EXPECT_FALSE(StageHold::IsHeld());

    // The big card lets him take another one.
    const int32_t other = garage.CarsAtHome()[3];
    garage.CarToShow = other;
    taps.Press("Workshop");
    taps.Press("Blueprints");
    taps.Press("Equip");
    EXPECT_EQ(Driven(), other);
}

TEST_F(CarsAtHome, BeginWithOneThatThePlayerChooses) {
    player.User.purchasedCars.clear();
    player.User.PayToPlayCars.clear();
    player.User.usedLiveries.clear();
    player.User.CarsInReserve.clear();
    std::erase_if(player.Inventory.Items, [](const auto& card) { return card->ItemType() == InventoryItem::CAR; });
    player.SetTutorialStep(TutorialState::FIRST_CAR_CHOICE);
    ComeHome();
    System<BottomPanelController>().OnWorkshopClicked(false);
    taps.Press("RightButton");
    world.AdvanceFor(1);
    taps.Press("Choose");
    // Whatever else happens on the way.
    world.AdvanceFor(3);
    System<BottomPanelController>().OnFacilitiesClicked();
    taps.WaitUntil([this] { return player.User.TutoState == TutorialState::HQ_ENTER_GARAGE; }, "the next step", 30);
    EXPECT_FALSE(StageHold::IsHeld());
    ExpectOrder(1);
    EXPECT_EQ(player.User.usedLiveries.at(Driven()), Driven() * 100 + 1);
}

TEST_F(CarsAtHome, ADeliveryCanBeWaitedFor) {
    const int32_t car = Missing()->Id();
    TimedJobs& jobs = System<TimedJobs>();
    ComeHome();
    jobs.AddTimedEvent(
        {.EventID = "CarOrder", .ItemID = car, .EndTime = System<GameClock>().GetTime() + std::chrono::hours{1}});
    garage.CarToShow = car;
    taps.Press("Workshop");
    taps.Press("Delivery");
    EXPECT_EQ(System<PopupController>().OpenedPanel(), "FastTracking");
    System<PopupController>().ClosePopup();
    taps.Press("RightButton");
    jobs.SetEventDone(jobs.GetTimedEvents("CarOrder").front());
    world.AdvanceFor(1);
    EXPECT_THAT(jobs.GetDoneEvents("CarOrder"), IsEmpty());
    EXPECT_EQ(System<GaragePodium>().Car()->Object().Name(), "Car" + std::to_string(car));
}

TEST_F(CarsAtHome, JokersAreGivenToACar) {
    const auto car = Missing();
    player.User.JokersPerCarCategory = {1, 0, 0, 0, 0};
    player.User.JokersPerCarCategory[static_cast<size_t>(car->GTcategory())] = 2;
    ComeHome();
    taps.WaitUntil([] { return System<WorkshopUI>().IsJokerMode(); }, "the jokers");
    for (int category = 0; category < 5 && System<WorkshopUI>().IsJokerMode(); ++category) {
        taps.Press("GiveJokers");
        taps.Press("CloseJokerFx");
    }
    EXPECT_THAT(player.User.JokersPerCarCategory, testing::Each(0));
    taps.Press("HQ");
    taps.Press("EquippedCar");
}

TEST_F(CarsAtHome, WearWhatTheyShouldWhateverIsTried) {
    ComeHome();
    taps.Press("Workshop");
    Random random(7);
    for (int step = 0; step < 60; ++step) {
        const char* control =
            std::array{"LeftButton", "RightButton", "Liveries"}[static_cast<size_t>(random.Range(0, 3))];
        if (control == std::string_view("Liveries")) {
            const SceneObject& row = System<WorkshopUI>().liveries->Object();
            const auto place = static_cast<size_t>(random.Range(0, 3));
            if (row.IsActive() && place < row.Children().size()) {
                if (const auto* icon = row.Children()[place]->Get<Rectangle>()) taps.Tap(icon->ScreenRect().Center());
            }
        } else if (taps.Obstacle(control).empty()) {
            taps.Press(control);
        }
        world.AdvanceFor(random.Range(0, 4) * 0.2);
    }
    world.AdvanceFor(1);
    const int32_t before = LiveryOnPodium();
    taps.Press("HQ");
    world.AdvanceFor(1);
    taps.Press("Workshop");
    const int32_t shown = std::stoi(System<GaragePodium>().Car()->Object().Name().substr(3));
    EXPECT_EQ(LiveryOnPodium(), garage.LiveryOf(shown)) << "it came with " << before;
    EXPECT_FALSE(System<GaragePodium>().Car()->IsFading());
}

} // namespace
} // namespace torvane
