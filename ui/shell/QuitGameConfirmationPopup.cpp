/*
 * Gives the question's two buttons their answers when it is shown: one quits the world, the other
 * closes the popup.
 */
#include "ui/shell/QuitGameConfirmationPopup.h"

#include "engine/scene/ComponentClass.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(QuitGameConfirmationPopup)

void QuitGameConfirmationPopup::Show(const QuitGameConfirmation&) {
    confirmButton->SetListener(*this, [] { World::Current().Quit(); });
    closeButton->SetListener(*this, [] { System<PopupController>().ClosePopup(); });
}

} // namespace torvane
