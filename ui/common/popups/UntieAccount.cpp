/*
 * Logs out of the external account behind a loading sign, then restarts the game or shows the
 * error. An empty error text counts as success.
 */
#include "ui/common/popups/UntieAccount.h"

#include "core/boot/IdleManager.h"
#include "core/scenes/LoadingSign.h"
#include "engine/base/Log.h"
#include "player/account/AccountPopups.h"
#include "player/account/BackendAuthenticationService.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

Task<> UntieAccount() {
    // Declared outside the block because the sign ends with it, before the error is dealt with.
    std::string error;
    {
        // A second tap would begin it again.
        const LoadingSign sign("UntieAccount");
        error = co_await System<BackendAuthenticationService>().ExternalAccountLogOut();
    }
    if (error.empty()) {
        System<UserService>().User.hYAuthentified = false;
        System<IdleManager>().RestartApp();
        co_return;
    }
    Log::Information("[Options Menu] Error logging out 3rd Party");
    System<PopupController>().Open(ThirdPartyDisconnect{error});
}

} // namespace torvane
