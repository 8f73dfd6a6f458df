/*
 * Declares the popup for a question that the player may leave unanswered: CanClose is true in each
 * case.
 */
#pragma once
#include "shop/rules/OfferPopups.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

class PayWithCreditsPopup : public PopupFor<PayWithCredits> {
public:
    void Show(const PayWithCredits& question) override;
    std::optional<bool> CanClose() const override { return true; }
    DERIVED_MEMBERS(PopupInfo)
};

} // namespace torvane
