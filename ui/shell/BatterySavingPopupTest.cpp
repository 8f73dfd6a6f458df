/*
 * Confirms the popup, checks that the setting is stored, and opens it again: it must close itself
 * and leave no opened panel.
 */
#include "engine/platform/Settings.h"
#include "ui/common/ScreenFixture.h"

namespace torvane {
namespace {

TEST_F(ScreenTest, NobodyIsAskedToSaveTheBatteryTwice) {
    PopupController& popups = System<PopupController>();
    popups.Open("BatterySavingPopup");
    world.AdvanceFor(1);
    Tap("Confirm");
    EXPECT_EQ(System<Settings>().GetInt("BatteryEco"), 1);
    popups.Open("BatterySavingPopup");
    EXPECT_EQ(popups.OpenedPanel(), "");
}

} // namespace
} // namespace torvane
