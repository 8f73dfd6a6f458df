#pragma once
#include "engine/scene/Task.h"
#include "player/account/AccountPopups.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// Unties the account that the player has elsewhere from his team and starts the game anew; or tells him why it can't.
class DisconnectAccountPopup : public PopupFor<DisconnectAccount> {
public:
    void Show(const DisconnectAccount&) override;

    Ref<Button> closeButton;
    DERIVED_MEMBERS(PopupInfo, closeButton)

private:
    Task<> Disconnect();
    void EnableButtons(bool enable);
};

} // namespace torvane
