#pragma once
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// Cards have brought the car in use to its ceiling.
class PIMaxPopup : public PopUpClosableByConfirmButton {
public:
    void Init() override;
    DERIVED_MEMBERS(PopUpClosableByConfirmButton)
};

} // namespace torvane
