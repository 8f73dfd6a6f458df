#pragma once
#include "engine/base/DateTime.h"
#include "engine/ui/Label.h"

namespace torvane {

// Writes how long something still goes on and how long it takes in all, once a second.
class DetailedTimerRefresher : public Component {
public:
    void SetDetails(DateTime endDate, std::chrono::minutes duration);
    // Called once when the time is up.
    std::function<void()> Callback;

    void OnEnabled() override;
    void OnDisabled() override { CancelAllCalls(); }

    // With {0} for the time that is left and {1} for the duration.
    std::string stringFormatText;
    MEMBERS(stringFormatText)

private:
    void RefreshTimer();

    DateTime _endDate;
    std::chrono::minutes _duration{0};
};

} // namespace torvane
