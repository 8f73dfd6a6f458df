#pragma once
#include "engine/scene/Task.h"
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// Deletes the player's account with all that he has, and ends the game.
class DeleteAccountConfirmationPopup : public PopupInfo {
public:
    void Init() override;

    Ref<Button> closeButton;
    DERIVED_MEMBERS(PopupInfo, closeButton)

private:
    Task<> Delete();
    void EnableButtons(bool enable);
};

} // namespace torvane
