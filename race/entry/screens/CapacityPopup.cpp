/*
 * Runs the two popups that sell a new sponsorship window. Init starts a price refresh each second
 * and a countdown to the next window; Buy checks on the tap whether a purchase is worth it, asks
 * for the funds and resets the limit. The popups differ in when the window counts as used up and
 * in what they do when the countdown ends.
 */
#include "race/entry/screens/CapacityPopup.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameEventFactory.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/PriceText.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/RequireFunds.h"

namespace torvane {

COMPONENT(SponsorshipLimitPopup)
COMPONENT(RefreshCapacityPopup)

void CapacityPopup::Init() {
    confirmButton->SetListener(*this, [this] { Buy(); });
    // The price falls with the time that is left.
    CancelAllCalls();
    CallRepeatedly("Refresh", 1, 1, [this] { Refresh(); });
    Refresh();
    Countdown().Callback = [this] { HearWindow(); };
    Countdown().SetEndDate(m_sponsors.NextSoftCapReset());
}

void CapacityPopup::Refresh() { SetPrice(*confirmButtonText, m_sponsors.GetResetCapacityPrice()); }

void CapacityPopup::Buy() {
    PopupController& popups = System<PopupController>();
    // Another window may have opened meanwhile; that one is the player's already.
    if (!IsUsedUp()) return popups.ExitPopup();
    // Read anew on the tap, since the price on the button can be up to a second old.
    const Currency price = m_sponsors.GetResetCapacityPrice();
    if (!RequireFunds(price, "Reset sponsorship limit")) return;
    // Only a confirmed reset that cost something is recorded as a purchase.
    if (m_sponsors.ConfirmRefreshCapacity() && price.Value > 0) {
        System<AnalyticsService>().RecordEvent(GameEventFactory::PurchaseItem("Reset sponsorship limit", price));
    }
    popups.ExitPopup();
}

void SponsorshipLimitPopup::Init() {
    const int32_t limit = m_sponsors.GetSoftCurrencyCap();
    // The last payment may have gone beyond it.
    const int32_t paid = std::min(m_sponsors.GetSoftEarnedToday(), limit);
    gaugeAmount->SetText(LocalizationHelpers::GetNumberFormated(int64_t{paid}) + " / " +
                         AmountText(Currency::Cash(limit)));
    // A limit of 0 shows a full gauge and avoids a division by zero.
    gauge->fillAmount = limit == 0 ? 1 : static_cast<float>(paid) / static_cast<float>(limit);
    CapacityPopup::Init();
}

// What costs nothing is worth it for any amount.
bool SponsorshipLimitPopup::IsUsedUp() const {
    // With 10 of 90,000 earned and a price above 0, a tap only closes the popup; at no cost the
    // same 10 are enough to reset.
    const bool isFree = m_sponsors.GetResetCapacityPrice().Value == 0;
    return CapacityPopup::IsUsedUp() && (isFree || m_sponsors.GetEarnableAmount() == 0);
}

void SponsorshipLimitPopup::HearWindow() { System<PopupController>().ExitPopup(); }

void RefreshCapacityPopup::HearWindow() {
    // Without this the next refresh would write a price over the text set below.
    CancelAllCalls();
    Countdown().textContainer->SetKey("Popup.Ready");
    confirmButtonText->SetKey("Shop.Free");
}

} // namespace torvane
