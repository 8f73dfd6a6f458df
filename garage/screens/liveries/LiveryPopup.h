#pragma once
#include "garage/screens/liveries/LiveryView.h"
#include "shop/rules/OfferPopups.h"
#include "ui/common/TimerRefresher.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// Sells one of the day's liveries at the shop's discount.
class LiveryPopup : public PopupFor<LiveryOffer> {
public:
    void Show(const LiveryOffer& offer) override;

    Ref<LiveryView> view;
    Ref<TimerRefresher> liveryPurchasetimer;
    DERIVED_MEMBERS(PopupInfo, view, liveryPurchasetimer)
};

} // namespace torvane
