#include "garage/screens/workshop/GRUnlockPopup.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "garage/rules/GarageRequests.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(GRUnlockPopup)

void GRUnlockPopup::Init() {
    confirmButton->SetListener(*this, [] {
        // Not to a new driver, who may wait there too.
        EventService::Raise(OnWorkshopWanted{});
        System<PopupController>().ExitPopup();
    });
}

} // namespace torvane
