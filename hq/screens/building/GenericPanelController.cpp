/*
 * Refreshes a building's departments and stats, finds the controller of a slot and opens the popup
 * about the building. Derived panels build on the first two. Welcome and OpenInfoPanel share a
 * settings key made from the popup's name, which decides whether the popup comes by itself.
 */
#include "hq/screens/building/GenericPanelController.h"

#include "analytics/AnalyticsService.h"
#include "engine/base/EnumNames.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(GenericPanelController, "Rectangle")

void GenericPanelController::GenerateInformation() {
    const BuildingBadges badges = BuildingBadges::Of(building);
    for (const auto& department : departments) department->GenerateInformation(badges);
    // A panel may do without stats.
    if (statController) statController->ComputeStats(building);
}

SlotController* GenericPanelController::FindSlot(const DepartmentSlot& slot) const {
    for (const auto& department : departments) {
        // The first department that knows the slot wins.
        if (SlotController* found = department->FindSlot(slot)) return found;
    }
    return nullptr;
}

void GenericPanelController::OpenInfoPanel() {
    System<PopupController>().Open(infoPanelName);
    // Recorded at each opening, whether the player asked for it or Welcome did.
    System<AnalyticsService>().RecordEvent(
        TRVGameEvent("opens_facility_info_popup")
            .AddParam("popup_facility_name", std::string(EnumName(building)))
            .AddParams({Attribute::UserId, Attribute::DeviceName, Attribute::PlayerAttributes}));
    System<Settings>().FirstTime(infoPanelName + "_seen");
}

void GenericPanelController::Welcome() {
    // During the main tutorial nothing opens and the key isn't touched here, so the popup can
    // still come on a later visit.
    const bool isDue =
        System<UserService>().User.IsMainTutorialDone() && System<Settings>().GetInt(infoPanelName + "_seen") == 0;
    if (isDue) OpenInfoPanel();
}

} // namespace torvane
