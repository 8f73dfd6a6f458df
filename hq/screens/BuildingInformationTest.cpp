/*
 * Checks that closing the racing crew's popup brings up the weather popup the first time and
 * nothing the second time.
 */
#include "engine/platform/Settings.h"
#include "ui/common/ScreenFixture.h"

namespace torvane {
namespace {

class BuildingInformation : public ScreenTest {};

TEST_F(BuildingInformation, TheRacingCrewLeadsOnToTheWeatherOnce) {
    System<Resources>().Put<Template>(
        "Prefabs/UI/Popups/Panels/WeatherCondition",
        std::make_shared<const Template>("Test.xml", "<Object name='Weather'><PopupInfo/></Object>"));
    System<Settings>().SetInt("HasSeenRacingCrew", 1);
    PopupController& popups = System<PopupController>();
    // Both rounds share the stored setting: the first finds 1 and changes it, so the second has no
    // follower.
    for (const char* follower : {"WeatherCondition", ""}) {
        popups.Open("Panel_RacingCrew");
        popups.ClosePopup();
        EXPECT_EQ(popups.OpenedPanel(), follower);
        if (*follower) popups.ClosePopup();
    }
}

} // namespace
} // namespace torvane
