#pragma once
#include "hq/rules/FastTrack.h"
#include "hq/rules/FastTrackPopup.h"
#include "ui/common/TimerRefresher.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// Offers to end a job now: for credits, or by half an hour for each advert.
class FastTrackingPanelController : public PopupFor<FastTracking> {
public:
    void Show(const FastTracking& order) override;
    std::optional<bool> CanClose() const override { return true; }

    void OnCreated() override;
    void OnDisabled() override { CancelAllCalls(); }

    Ref<Button> adButton;
    Ref<Label> advertsLeft;
    Ref<Button> creditsButton;
    Ref<Label> creditsAmountText;
    DERIVED_MEMBERS(PopupInfo, adButton, advertsLeft, creditsButton, creditsAmountText)

private:
    Task<> ShowAdvert();
    void BuyFastTracking();
    void Refresh();
    // Nothing is left to wait for.
    void End();
    void Leave();

    TimerRefresher& Countdown() const { return *Object().Get<TimerRefresher>(); }

    FastTrack& m_fastTrack = System<FastTrack>();
    FastTracking m_order;
};

} // namespace torvane
