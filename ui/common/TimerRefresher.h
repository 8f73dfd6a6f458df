#pragma once
#include "engine/base/DateTime.h"
#include "engine/ui/Label.h"

#include <optional>

namespace torvane {

// Counts down to a date in a label, once a second while it can be seen.
class TimerRefresher : public Component {
public:
    enum class FormatMode {
        // "1d 02h 03m" or "02h 03m".
        FullString = 0,
        // Hours and minutes for a format of one's own, {0} and {1}.
        Detailed = 1,
        // The two largest units, and the clock's picture before all, unless `hasClock` is off.
        OnlyTime = 2,
        // "1d 02h 03m 04s" or "02h 03m 04s".
        Timer = 3
    };

    // Called once when the time is up. The text stays.
    std::function<void()> Callback;
    // The words around the time, which is {0} there, or their text's key.
    std::string stringFormatText = "{0}";
    // The label on the same object when there is no other.
    Ref<Label> textContainer;
    float refreshRate = 1;
    float delayBeforeFirstCall = 0;
    FormatMode formatMode = FormatMode::FullString;
    bool hasClock = true;
    // Of the clock's picture; transparent black takes the text's.
    Color forceColor{0, 0, 0, 0};
    MEMBERS(stringFormatText, textContainer, refreshRate, delayBeforeFirstCall, formatMode, hasClock, forceColor)

    // Counts down to that date from now on.
    void SetEndDate(DateTime date);
    // The same; what has no end shows no timer.
    void ShowEnd(const std::optional<DateTime>& date);

    void OnCreated() override;
    void OnEnabled() override { LaunchTimer(); }
    void OnDisabled() override { CancelAllCalls(); }

protected:
    std::string Words() const;
    virtual std::string Write(std::chrono::milliseconds left) const;

private:
    void LaunchTimer();
    void RefreshTimer();
    std::string Chrono() const;

    DateTime m_endDate;
};

} // namespace torvane
