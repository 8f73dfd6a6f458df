/*
 * Sets up the tap once, on creation: it puts SeasonEndingVisual first among the popups, and only
 * then opens their queue.
 */
#include "progression/screens/season/SeasonEndingButton.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Button.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(SeasonEndingButton, "Rectangle")

void SeasonEndingButton::OnCreated() {
    Object().Get<Button>()->SetListener(*this, [] {
        PopupController& popups = System<PopupController>();
        popups.AddPopupFirst("SeasonEndingVisual");
        popups.OpenPopupQueue();
    });
}

} // namespace torvane
