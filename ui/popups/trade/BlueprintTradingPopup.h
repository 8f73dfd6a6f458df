#pragma once
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// How trades with friends work.
class BlueprintTradingPopup : public PopUpClosableByConfirmButton {
public:
    void Init() override;

    Ref<Label> textWithNumberOfCashReward;
    DERIVED_MEMBERS(PopupInfo, textWithNumberOfCashReward)
};

} // namespace torvane
