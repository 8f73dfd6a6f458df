/*
 * Widens the generic building panel by the drivers' seats, so that a refresh and a search for a
 * slot cover the seats as well as the departments of the base class.
 */
#include "hq/screens/building/DriverPanelController.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "garage/rules/GarageRequests.h"
#include "hq/rules/BuildingLessons.h"
#include "hq/screens/building/BuildingUIController.h"

namespace torvane {

COMPONENT(DriverPanelController, "Rectangle")

void DriverPanelController::GenerateInformation() {
    GenericPanelController::GenerateInformation();
    // Reckoned here for the seats, as the base class keeps its own badges local to its call.
    const BuildingBadges badges = BuildingBadges::Of(building);
    for (const auto& seat : seats) seat->GenerateInformation(badges);
}

SlotController* DriverPanelController::FindSlot(const DepartmentSlot& slot) const {
    for (const auto& seat : seats) {
        if (seat->Slot().Shows(slot)) return &seat->Slot();
    }
    // No seat shows it, so the departments are searched; null comes back if they don't show it
    // either.
    return GenericPanelController::FindSlot(slot);
}

void DriverPanelController::GoTo3DDriversView() {
    auto* screen = Object().GetAbove<BuildingUIController>();
    // The workshop is asked for only once the screen has agreed to hide the panel; without a
    // screen above, or on a refusal, nothing happens.
    if (screen && screen->HideInfoPanel()) EventService::Raise(OnWorkshopWanted{OnWorkshopWanted::View::Drivers});
}

void DriverPanelController::OnFrame() { BuildingLessons::HearBothDriversInView(); }

} // namespace torvane
