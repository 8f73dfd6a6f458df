/*
 * Asks for confirmation, then signs the device in, deletes its account and quits the game. If
 * either step fails, the popup says so and can be used again.
 */
#include "ui/popups/account/DeleteAccountConfirmationPopup.h"

#include "engine/scene/ComponentClass.h"
#include "player/account/BackendAuthenticationService.h"
#include "ui/common/popups/PopupController.h"
#include "ui/popups/account/ExternalSignIn.h"

namespace torvane {

COMPONENT(DeleteAccountConfirmationPopup)

void DeleteAccountConfirmationPopup::Init() {
    mainText->SetKey("DeleteAccountConfirmationPopup.MainText");
    EnableButtons(true);
    confirmButton->SetListener(*this, [this] { Forget(Delete()); });
    closeButton->SetListener(*this, [] { System<PopupController>().ClosePopup(); });
}

void DeleteAccountConfirmationPopup::EnableButtons(bool enable) {
    confirmButton->isInteractable = closeButton->isInteractable = enable;
}

Task<> DeleteAccountConfirmationPopup::Delete() {
    // Off before the first wait, so that a second tap can't start another deletion and the popup
    // can't be closed by its button meanwhile.
    EnableButtons(false);
    // In the first run the device may have an older account, which goes too.
    const bool isDeleted =
        co_await SignInWithDevice() && co_await System<BackendAuthenticationService>().DeleteAccount();
    // False also when the sign-in failed, because the deletion isn't tried then.
    if (isDeleted) co_return World::Current().Quit();
    if (!Exists()) co_return;
    mainText->SetKey("DeleteAccountConfirmationPopup.Failed");
    EnableButtons(true);
}

} // namespace torvane
