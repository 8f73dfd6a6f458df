#pragma once
#include "shop/rules/OfferPopups.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// The VIP team: offered to those who aren't in it, and explained to those who are.
class VipSubscriptionPopup : public PopupFor<VipSubscription> {
public:
    void OnCreated() override;
    void Show(const VipSubscription& shown) override;

    Ref<Label> freeTrial;
    Ref<Button> quitButton;
    DERIVED_MEMBERS(PopupInfo, freeTrial, quitButton)

private:
    void Sell();
    void Explain();
};

} // namespace torvane
