#pragma once
#include "hq/rules/FastTrack.h"
#include "ui/common/TimerRefresher.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// A wait that can be shortened. "FastTrackingResearch" is another layout for the same.
struct FastTracking {
    static constexpr const char* kLayout = "FastTracking";
    // The one that ends next when none is given.
    std::optional<TimedEvent> job;
    std::string title;
    std::string text;
    std::shared_ptr<const Picture> picture;
    // Called once when the player has ended it.
    std::function<void()> finished;
    // The wait is over, however that came: whatever screen shows the job may close.
    std::function<void()> ended;
};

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
    void Leave();

    TimerRefresher& Countdown() const { return *Object().Get<TimerRefresher>(); }

    FastTrack& m_fastTrack = System<FastTrack>();
    FastTracking m_order;
};

} // namespace torvane
