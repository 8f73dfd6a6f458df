/*
 * Plays visits to the buildings by pressing controls and waiting, then checks the open screen, the
 * popups and the player's data. The fixture goes home and marks the buildings' introductions as
 * seen, so that a test starts without popups in its way. Enter and Leave wait until the visit has
 * really begun or ended. An error logged at any time during a test makes it fail in the
 * destructor.
 */
#include "app/preview/SampleGame.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "core/scenes/SceneEvents.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Log.h"
#include "engine/platform/Settings.h"
#include "engine/scene/view/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScriptedPlayer.h"
#include "hq/rules/DepartmentSlots.h"
#include "hq/screens/building/BuildingUIController.h"
#include "hq/screens/place/BuildingVisit.h"
#include "ui/common/popups/PopupController.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using enum BuildingType;
using testing::IsEmpty;

// The player stands before his buildings. He has been in all of them before.
class Buildings : public testing::Test, protected ScriptedPlayer {
protected:
    Buildings() {
        world.screen.Resize({1126, 2000});
        System<ChangeScene>().GoHome(false);
        // Everything after this acts on the home's scene, so it has to be loaded first.
        WaitUntil([this] { return world.scenes.IsLoaded("MainView_Extend"); }, "the home");
        for (const char* name : {"Factory", "Drivers", "RacingCrew", "Marketing", "Research"}) {
            // Without this mark a building opens its introduction on entering, as the last test
            // shows with Marketing.
            System<Settings>().SetInt("Panel_" + std::string(name) + "_seen", 1);
        }
        world.AdvanceFor(1);
        EventService::Raise(OnBuildingTapped{});
        world.Advance(kFrame);
    }
    ~Buildings() override { EXPECT_THAT(errors.Texts(Log::Level::Error), IsEmpty()); }

    void Enter(BuildingType building) {
        System<BuildingVisit>().EnterBuilding(building);
        WaitUntil([this] { return IsOpen(); }, "the building's screen");
        // The wait above ends as soon as the controller exists; the extra second gives the screen
        // time to settle before anything is pressed.
        world.AdvanceFor(1);
    }
    void Leave() {
        Press("Bottom/CancelButton");
        WaitUntil([] { return System<BuildingVisit>().IsClosed(); }, "the way out");
    }
    bool IsOpen() const { return world.Find<BuildingUIController>() != nullptr; }
    // Valid only while IsOpen() is true, since Find gives null when there is no such screen.
    const BuildingUIController& Screen() const { return *world.Find<BuildingUIController>(); }
    // The place counts from 0, while the controls' names count from 1: place 1 is the control
    // Slot2.
    SlotController::State StateOf(BuildingType department, size_t place) const {
        return Screen().FindSlot(*slots.SlotsOf(department).at(place))->GetState();
    }
    const std::string& Popup() const { return System<PopupController>().OpenedPanel(); }

    // Declared before the game, so that it also records what is logged while the game is built.
    // The references further down need the game to exist already, so this order must stay.
    LogCapture errors;
    SampleGame game;
    World& world = game.world;
    UserService& player = System<UserService>();
    const DepartmentSlots& slots = System<DepartmentSlots>();
};

TEST_F(Buildings, AreEnteredByEachOfTheirDepartments) {
    // FACTORY and ENGINE share one panel, so only the title shows which department was entered.
    for (const auto& [type, panel, title] :
         std::vector<std::tuple<BuildingType, const char*, const char*>>{{FACTORY, "FactoryPanel", "FACTORY"},
                                                                         {ENGINE, "FactoryPanel", "ENGINE"},
                                                                         {TRAINING, "DriversPanel", "TRAINING"}}) {
        Enter(type);
        EXPECT_TRUE(world.FindObject(panel)) << title;
        EXPECT_EQ(Screen().buildingTitleText->text, title);
        // Being inside holds back saves and switches the scene's cameras off. Both must be
        // released on leaving, which is checked for each entrance before the next one is tried.
        EXPECT_TRUE(player.IsScreenHoldingSaves());
        EXPECT_TRUE(SceneCamerasOff::IsHeld());
        Leave();
        EXPECT_FALSE(IsOpen());
        EXPECT_FALSE(player.IsScreenHoldingSaves());
        EXPECT_FALSE(SceneCamerasOff::IsHeld());
    }
}

TEST_F(Buildings, SellTheirSlots) {
    auto& locks = player.BuildingSlots.at(FACTORY);
    // Locks every slot, since 1 stands for locked and 0 for bought.
    locks = std::vector<int32_t>(locks.size(), 1);
    const int32_t price = player.BuildingSlotPrices.at(FACTORY).at(1).Value;
    // One less than the price, to test the limit: at a price of 50, 49 is refused, while 50 buys
    // the slot and leaves 0.
    player.User.SetCurrency(Currency::Cash(price - 1));
    Enter(FACTORY);
    Press("ChassisDepartment/Slot2");
    Press("UnlockSlot/Confirm");
    EXPECT_EQ(Popup(), "NotEnoughCurrency");
    // The refusal has to be closed before the slot can be pressed a second time.
    System<PopupController>().ClosePopup();

    player.User.SetCurrency(Currency::Cash(price));
    Press("ChassisDepartment/Slot2");
    Press("UnlockSlot/Confirm");
    world.Advance(kFrame);
    EXPECT_THAT(Popup(), IsEmpty());
    EXPECT_EQ(locks.at(1), 0);
    EXPECT_EQ(player.User.GetCurrency(Currency::Type::Cash), 0);
    EXPECT_EQ(StateOf(CHASSIS, 1), SlotController::State::Empty);
}

TEST_F(Buildings, TellOnceWhatTheyAreFor) {
    // Takes back the fixture's mark for this one building, so that its introduction is due again.
    System<Settings>().SetInt("Panel_Marketing_seen", 0);
    Enter(MARKETING);
    EXPECT_EQ(Popup(), "Panel_Marketing");
    // The first press of the back key closes just the popup. The second one, further down, finds
    // no popup and leaves the building.
    PressBack();
    world.AdvanceFor(0.5);
    EXPECT_THAT(Popup(), IsEmpty());
    EXPECT_TRUE(IsOpen()) << "the key was the popup's";
    Leave();
    Enter(MARKETING);
    EXPECT_THAT(Popup(), IsEmpty());
    PressBack();
    world.AdvanceFor(1);
    EXPECT_FALSE(IsOpen());
}

} // namespace
} // namespace torvane
