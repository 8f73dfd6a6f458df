#pragma once
#include "shop/rules/OfferPopups.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// The VIP team: offered to those who aren't in it, by the week and by the month, and explained to those who are.
class VipSubscriptionPopup : public PopupFor<VipSubscription> {
public:
    void OnCreated() override;
    void Show(const VipSubscription& shown) override;

    Ref<Label> freeTrial;
    Ref<Button> quitButton;
    Ref<Button> monthButton;
    Ref<Label> monthPrice;
    DERIVED_MEMBERS(PopupInfo, freeTrial, quitButton, monthButton, monthPrice)

private:
    void Sell();
    void SellMonth();
    void Explain();
};

} // namespace torvane
