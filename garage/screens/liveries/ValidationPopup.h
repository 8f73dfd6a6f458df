#pragma once
#include "garage/screens/liveries/LiveryView.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// Asks whether the player wants a livery at its price.
struct LiveryValidation {
    static constexpr const char* kLayout = "ValidationPopup";
    int32_t liveryId = 0;
    // The car waits to be unlocked, and comes in it.
    bool withCar = false;
};

class ValidationPopup : public PopupFor<LiveryValidation> {
public:
    void Show(const LiveryValidation& order) override;

    Ref<LiveryView> view;
    Ref<Button> declineButton;
    DERIVED_MEMBERS(PopupInfo, view, declineButton)
};

} // namespace torvane
