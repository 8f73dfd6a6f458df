#pragma once
#include "garage/screens/liveries/LiveryView.h"
#include "ui/common/TimerRefresher.h"
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// One livery costs less today, and its car is shown.
class CarLiveryDiscountPopup : public PopupInfo {
public:
    void Init() override;

    Ref<LiveryView> view;
    Ref<Label> discount;
    Ref<Label> subtitle;
    Ref<TimerRefresher> timer;
    DERIVED_MEMBERS(PopupInfo, view, discount, subtitle, timer)
};

} // namespace torvane
