#include "garage/screens/workshop/GRUnlockPopup.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "garage/rules/GarageRequests.h"
#include "garage/screens/workshop/WorkshopUI.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(GRUnlockPopup)

void GRUnlockPopup::Init() {
    confirmButton->SetListener(*this, [] {
        // Over the workshop it lies above the car that it speaks of. From elsewhere it leads to the cars, not to a new
        // driver, who may wait there too.
        const auto* workshop = FindSystem<WorkshopUI>();
        if (!workshop || !workshop->IsOpen()) EventService::Raise(OnWorkshopWanted{});
        System<PopupController>().ExitPopup();
    });
}

} // namespace torvane
