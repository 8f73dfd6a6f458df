/*
 * Logs the player out of his outside account once he confirms, and restarts the game. After a
 * failure the error is logged and a notice takes this popup's place.
 */
#include "ui/popups/account/DisconnectAccountPopup.h"

#include "core/boot/IdleManager.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "player/account/BackendAuthenticationService.h"
#include "ui/common/popups/PopupController.h"
#include "ui/popups/account/AccountNotices.h"

namespace torvane {

COMPONENT(DisconnectAccountPopup)

void DisconnectAccountPopup::Show(const DisconnectAccount&) {
    EnableButtons(true);
    confirmButton->SetListener(*this, [this] { Forget(Disconnect()); });
    closeButton->SetListener(*this, [] { System<PopupController>().ClosePopup(); });
}

void DisconnectAccountPopup::EnableButtons(bool enable) {
    confirmButton->isInteractable = closeButton->isInteractable = enable;
}

Task<> DisconnectAccountPopup::Disconnect() {
    // Keeps a second tap from starting another log-out during the wait.
    EnableButtons(false);
    // An empty text means success; otherwise it holds the reason.
    const std::string error = co_await System<BackendAuthenticationService>().ExternalAccountLogOut();
    if (error.empty()) {
        // Cleared before the restart; the team name popup offers to take over the outside name
        // only while this is set.
        System<UserService>().User.hYAuthentified = false;
        System<IdleManager>().RestartApp();
        co_return;
    }
    Log::Information("Error logging out 3rd Party: " + error);
    if (Exists()) OpenInPlaceOf(*this, ThirdPartyDisconnect{});
}

} // namespace torvane
