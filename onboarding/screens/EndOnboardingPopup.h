#pragma once
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// The lessons are over: from here the player is offered to keep his team safe by signing in.
class EndOnboardingPopup : public PopupInfo {
public:
    void Init() override;
    DERIVED_MEMBERS(PopupInfo)
};

} // namespace torvane
