#pragma once
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// The back key's question on a main screen: end the game?
class QuitGameConfirmationPopup : public PopupInfo {
public:
    void Init() override;
    // Closes it at any time, also in the tutorial.
    void OnFrame() override;

    Ref<Button> closeButton;
    DERIVED_MEMBERS(PopupInfo, closeButton)
};

} // namespace torvane
