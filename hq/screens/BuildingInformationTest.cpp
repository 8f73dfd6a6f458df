#include "core/events/EventService.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/Template.h"
#include "engine/ui/UserInterface.h"
#include "ui/common/popups/PopupController.h"

#include <gtest/gtest.h>

namespace torvane {
namespace {

TEST(BuildingInformation, TheRacingCrewLeadsOnToTheWeatherOnce) {
    World world;
    UseContent(OpenContent());
    world.System<UserInterface>();
    world.System<Resources>().Put<Template>(
        "Prefabs/UI/Popups/Panels/WeatherCondition",
        std::make_shared<const Template>("Test.xml", "<Object name='Weather'><PopupInfo/></Object>"));
    Copy(*world.System<Resources>().Load<Template>("Prefabs/UI/Popups/PopupController"));
    world.System<Settings>().SetInt("HasSeenRacingCrew", 1);
    PopupController& popups = PopupController::Instance();
    for (const char* follower : {"WeatherCondition", ""}) {
        popups.Open("Panel_RacingCrew");
        popups.ClosePopup();
        EXPECT_EQ(popups.OpenedPanel(), follower);
        if (*follower) popups.ClosePopup();
    }
}

} // namespace
} // namespace torvane
