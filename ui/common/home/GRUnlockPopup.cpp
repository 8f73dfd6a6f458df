/*
 * Sets one listener on confirmButton: it sends the player to the workshop, if the home's tabs
 * exist, and then closes the popup.
 */
#include "ui/common/home/GRUnlockPopup.h"

#include "engine/scene/ComponentClass.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(GRUnlockPopup)

void GRUnlockPopup::Init() {
    confirmButton->SetListener(*this, [] {
        if (auto* tabs = FindSystem<BottomPanelController>()) tabs->OnWorkshopClicked(false);
        System<PopupController>().ExitPopup();
    });
}

} // namespace torvane
