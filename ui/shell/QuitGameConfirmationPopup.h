#pragma once
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// The back key's question on a main screen: end the game?
struct QuitGameConfirmation {
    static constexpr const char* kLayout = "QuitGameConfirmationPopup";
};

class QuitGameConfirmationPopup : public PopupFor<QuitGameConfirmation> {
public:
    void Show(const QuitGameConfirmation&) override;

    Ref<Button> closeButton;
    DERIVED_MEMBERS(PopupInfo, closeButton)
};

} // namespace torvane
