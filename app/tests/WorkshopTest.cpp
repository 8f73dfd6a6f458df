/*
 * Plays the garage, the drivers' seats and the livery shop by taps in the running program, then
 * ends it or leaves the screen and compares what was kept. Each test first puts cars, cards or
 * money straight into the player's model, and only then taps. Ids, prices and levels are noted
 * beforehand, since the checks after a restart look the objects up afresh. Where the moment of the
 * end varies, a deal has to be found whole or not at all.
 */
#include "app/tests/HomeFixture.h"
#include "cards/items/DriverInventory.h"
#include "cards/rules/CardUpgrade.h"
#include "core/kinds/LiveryId.h"
#include "garage/rules/GarageManager.h"
#include "garage/rules/LiverySale.h"
#include "garage/screens/GaragePodium.h"
#include "garage/screens/MainViewCarManager.h"
#include "garage/screens/departments/DriversDepartementController.h"
#include "garage/screens/liveries/CustomizationManager.h"
#include "garage/screens/workshop/WorkshopUI.h"
#include "hq/rules/AssignDriver.h"
#include "hq/rules/DepartmentSlots.h"
#include "hq/rules/DriversIntegrity.h"
#include "hq/screens/place/BuildingVisit.h"
#include "player/cards/GarageMemory.h"
#include "player/progress/LevelUpService.h"
#include "race/entry/rules/RaceEntry.h"
#include "ui/common/home/BottomPanelController.h"

namespace torvane {
namespace {

// The workshop in the whole program, which can end at any moment.
class Workshop : public HomeTest {
protected:
    // The cash is for all tests here; those that compare credits set them to a known sum
    // themselves.
    Workshop() : HomeTest({.isBeginner = true, .celebrates = false}) {
        Player().User.SetCurrency(Currency::Cash(1'000'000));
    }

    static GarageManager& Garage() { return System<GarageManager>(); }
    // For widgets that are picked from a list and not by a control's name. The widget's object
    // must have a Rectangle of its own.
    void TapOn(const Component& widget) { Tap(widget.Object().Get<Rectangle>()->ScreenRect().Center()); }
    void TapDriver(int32_t id) {
        const auto cards = world.FindAll<DriverCardUI>();
        // A card without a driver counts as id 0, so it doesn't match the id of a real driver and
        // its null item isn't read.
        const auto card = std::ranges::find(cards, id, [](const DriverCardUI* each) {
            return each->GetDriverItem() ? each->GetDriverItem()->Id() : 0;
        });
        // A failed assertion leaves only this function, which therefore has to return void; the
        // test that called it goes on.
        ASSERT_NE(card, cards.end());
        TapOn(**card);
        world.AdvanceFor(1);
    }
    // Both seats must be taken, because the drivers are dereferenced. The first seat stands first
    // in the pair.
    static std::pair<int32_t, int32_t> Seated() {
        return {DriverIn(DriverInventory::kFirstDriver)->Id(), DriverIn(DriverInventory::kSecondDriver)->Id()};
    }
};

TEST_F(Workshop, PutsTheDriversWhereBuildingRaceAndRestartFindThem) {
    Garage().ObtainCar(1014);
    Player().SetBuildingLevel(BuildingType::DRIVER, 1);
    CheckDriversIntegrity();
    const auto [first, second] = Seated();
    const ItemList drivers = System<DatabaseService>().GetAllDrivers();
    // The rookie is the first driver of the database whom the player lacks, so at least one must
    // still be missing from his inventory.
    const auto isNew = [](const auto& driver) { return !Player().Inventory.HasItem(driver->Id()); };
    const auto rookie = Player().GiveCard((*std::ranges::find_if(drivers, isNew))->Id(), 200);
    const int32_t rookieId = rookie->Id();
    Press("Facilities");
    world.AdvanceFor(2);
    System<BuildingVisit>().EnterBuilding(BuildingType::DRIVER);
    Press("FirstDriver/Change", 20);
    world.AdvanceFor(1);
    TapDriver(rookieId);
    Press("SeatLeft/Assign");
    EXPECT_EQ(Seated(), std::pair(rookieId, second));
    // The rookie already sits on the left. Assigning him to the right moves the other driver over:
    // {rookie, second} becomes {second, rookie}, and no seat is left empty.
    Press("SeatRight/Assign");
    EXPECT_EQ(Seated(), std::pair(second, rookieId)) << "both change seats";

    LevelUpService& levels = System<LevelUpService>();
    // Leaves the player one point short of the next level after one upgrade. If the level ends at
    // 100, he has 30 and an upgrade gives 10, then 59 are added: 89 now, 99 after the first
    // upgrade, and the second one passes 100.
    levels.AddXP(levels.PlayerLevelToXP(Player().User.Level) - Player().User.XP - 1 - CardUpgrade(*rookie).experience);
    const int32_t level = Player().User.Level;
    const int32_t skill = rookie->Level;
    Press("Upgrade");
    EXPECT_EQ(Player().User.Level, level);
    Press("Upgrade", 20);
    EXPECT_EQ(Player().User.Level, level + 1);
    // Nothing is pressed here: the new level itself leads back to the home's hq tab.
    WaitUntil([] { return System<BottomPanelController>().IsSelected(System<BottomPanelController>().hq); },
              "the way home to the new level");
    // The first pass checks the running program, the second one what a restart has read back. Both
    // must agree on seats, level, building and race.
    for (const bool isAnew : {false, true}) {
        world.AdvanceFor(3);
        if (isAnew) BeginAnew();
        EXPECT_EQ(Seated(), std::pair(second, rookieId));
        // Two upgrades were pressed, one level each.
        EXPECT_EQ(DriverIn(DriverInventory::kSecondDriver)->Level, skill + 2);
        const auto& slots = System<DepartmentSlots>();
        EXPECT_EQ(slots.CardIn(*slots.SeatOf(BuildingType::FIRST_DRIVER))->Id(), second);
        EXPECT_EQ(slots.CardIn(*slots.SeatOf(BuildingType::SECOND_DRIVER))->Id(), rookieId);
        const PlayerModel racing = MakePlayerModel(*Player().Inventory.GetEquippedCar());
        EXPECT_EQ(racing.SelectedDrivers, (PlayerModel::PerTeamCar<int>{second, rookieId}));
    }
}

// He taps twice, and the program ends at any moment after that.
TEST_F(Workshop, UnlocksCarsInALiveryAndForItsPriceOrNotAtAll) {
    constexpr int32_t kFortune = 5000;
    Player().User.SetCurrency(Currency::Credits(kFortune));
    ItemList cars = System<DatabaseService>().GetAllCars();
    // Keeps the cars that can still be unlocked here: active, in GT category 0 or below, and not
    // yet purchased.
    std::erase_if(cars, [](const auto& car) {
        return car->Inactive() || car->GTcategory() > 0 || Garage().IsPurchased(car->Id());
    });
    ASSERT_GT(cars.size(), 2u);
    // As many cards as the car's threshold asks for, so that only the price is left to pay.
    for (const auto& car : cars) Player().GiveCard(car->Id(), car->CardThreshold);
    world.AdvanceFor(3);
    Random random(5);
    int unlocked = 0;
    int32_t spent = 0;
    for (const auto& car : cars) {
        SCOPED_TRACE(car->Id());
        // Livery 2 is the one that Widget(1) shows below, as widgets count from 0.
        const int32_t livery = LiveryIdOf(car->Id(), 2);
        const int32_t price = LiverySale(livery).price.Value;
        Garage().CarToShow = car->Id();
        Press("Workshop");
        world.AdvanceFor(1);
        TapOn(*System<WorkshopUI>().liveries->Widget(1));
        world.AdvanceFor(1);
        Press("BuyLivery");
        world.AdvanceFor(0.5);
        Press("ValidationPopup/Confirm");
        // Two more taps where the confirming press left the pointer. They must not pay a second
        // time.
        for (int tap = 0; tap < 2; ++tap) Tap(world.input.PointerPosition());
        world.AdvanceFor(random.Range(0, 4) * 0.7);
        BeginAnew();
        const bool isHis = Garage().IsPurchased(car->Id());
        unlocked += isHis;
        // Only cars that are his after the restart add to the sum. With prices of 300 and 400,
        // where just the first deal went through, 4700 of the 5000 credits must remain; a payment
        // without a car, or a car without a payment, breaks the equation.
        if (isHis) spent += price;
        EXPECT_EQ(Credits(), kFortune - spent);
        EXPECT_EQ(LiverySale(livery).isOwned, isHis);
        if (isHis) EXPECT_EQ(Garage().LiveryOf(car->Id()), livery);
        if (isHis) EXPECT_EQ(System<MainViewCarManager>().FindCar(car->Id())->CurrentLivery(), livery);
    }
    // If each deal were cut off too early, the checks above would all hold and prove nothing.
    EXPECT_GT(unlocked, 0);
}

// He has exactly enough for it. Each car wears its own after any end, also in the middle of a fade.
TEST_F(Workshop, SellsALiveryAtHomeOnceOrNotAtAll) {
    for (const auto& car : System<DatabaseService>().GetAllCars()) {
        // Stops at twelve purchased cars, which covers the eight rounds below.
        if (!car->Inactive() && Player().Part<GarageMemory>().PurchasedCars.size() < 12) Garage().ObtainCar(car->Id());
    }
    // Taken once, before the rounds: equipping a car brings it to the front, so an index into a
    // fresh list could meet the same car again.
    const std::vector<int32_t> home = Garage().CarsAtHome();
    Random random(2);
    int bought = 0;
    for (size_t round = 0; round < 8; ++round) {
        SCOPED_TRACE(round);
        const int32_t car = home[round];
        const int32_t livery = LiveryIdOf(car, 2);
        const int32_t price = LiverySale(livery).price.Value;
        Garage().Equip(car);
        Player().User.SetCurrency(Currency::Credits(price));
        world.AdvanceFor(3);
        // The garage's film ends.
        Tap(world.screen.Size() / 2);
        Press("EquippedCar");
        Press("Selection/PaintButton");
        world.AdvanceFor(1);
        TapOn(*System<CustomizationManager>().liveries->Widget(1));
        world.AdvanceFor(0.3 + random.Range(0, 2));
        // Rounds 0 and 4 only try the livery on. Leaving without buying must bring back the old
        // one and cost nothing.
        if (round % 4 != 0) {
            // Asked before the purchase, because it decides which popup has to be confirmed.
            const bool isTodaysOffer = LiverySale(livery).way == LiverySale::Way::DailyOffer;
            Press("Customization/Buy");
            world.AdvanceFor(0.5);
            Press(isTodaysOffer ? "LiveryPopup/Confirm" : "ValidationPopup/Confirm");
            for (int tap = 0; tap < 2; ++tap) Tap(world.input.PointerPosition());
            world.AdvanceFor(random.Range(0, 4) * 0.7);
        }
        // Even rounds leave the screen, odd ones restart the program. So rounds 2 and 6 buy and
        // come back, while 1, 3, 5 and 7 buy and restart.
        round % 2 == 0 ? ComeBack() : BeginAnew();
        const bool isHis = LiverySale(livery).isOwned;
        bought += isHis;
        EXPECT_EQ(Credits(), isHis ? 0 : price);
        // Without a purchase the car is back in livery 1, even though livery 2 was shown on it.
        EXPECT_EQ(Garage().LiveryOf(car), isHis ? livery : LiveryIdOf(car, 1));
        EXPECT_EQ(Garage().CarsAtHome().front(), car);
        for (const int32_t each : Garage().CarsAtHome()) {
            EXPECT_EQ(System<MainViewCarManager>().FindCar(each)->CurrentLivery(), Garage().LiveryOf(each));
        }
    }
    EXPECT_GT(bought, 0);
}

} // namespace
} // namespace torvane
