#pragma once
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// What the racing crew's building is for. After the first visit the weather is explained too.
class RacingCrewInformation : public PopUpClosableByConfirmButton {
public:
    void Init() override;
    DERIVED_MEMBERS(PopUpClosableByConfirmButton)
};

} // namespace torvane
