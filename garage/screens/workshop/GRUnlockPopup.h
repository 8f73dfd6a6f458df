#pragma once
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// A car can be unlocked: leads to the car shop.
class GRUnlockPopup : public PopupInfo {
public:
    void Init() override;
    DERIVED_MEMBERS(PopupInfo)
};

} // namespace torvane
