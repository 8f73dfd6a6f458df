/*
 * Leads from a popup to a car in the workshop; CarToShow is set before the event, so that
 * listeners find it.
 */
#include "events/screens/racing/WayToCar.h"

#include "core/events/EventService.h"
#include "garage/rules/GarageManager.h"
#include "garage/rules/GarageRequests.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

void ShowInWorkshop(int32_t car) {
    System<PopupController>().ExitPopup();
    System<GarageManager>().CarToShow = car;
    EventService::Raise(OnWorkshopWanted{});
}

} // namespace torvane
