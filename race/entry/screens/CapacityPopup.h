#pragma once
#include "player/money/Sponsorship.h"
#include "ui/common/TimerRefresher.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// Sponsors pay so much within three hours: it counts down to the next window, and sells that before its time.
class CapacityPopup : public PopupInfo {
public:
    void Init() override;
    void OnDisabled() override { CancelAllCalls(); }

    DERIVED_MEMBERS(PopupInfo)

protected:
    TimerRefresher& Countdown() const { return *Object().Get<TimerRefresher>(); }
    // Whether the window in use has given enough to be worth a new one.
    virtual bool IsUsedUp() const { return m_sponsors.GetSoftEarnedToday() > 0; }
    virtual void HearWindow() = 0;

    Sponsorship& m_sponsors = System<Sponsorship>();

private:
    void Refresh();
    void Buy();
};

// Tells how much of the limit has been paid.
class SponsorshipLimitPopup : public CapacityPopup {
public:
    void Init() override;

    Ref<Label> gaugeAmount;
    Ref<Image> gauge;
    DERIVED_MEMBERS(CapacityPopup, gaugeAmount, gauge)

private:
    bool IsUsedUp() const override;
    void HearWindow() override;
};

// The same offer at any time. It stays when the next window opens, and says so.
class RefreshCapacityPopup : public CapacityPopup {
public:
    DERIVED_MEMBERS(CapacityPopup)

private:
    void HearWindow() override;
};

} // namespace torvane
