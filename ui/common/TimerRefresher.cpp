/*
 * Writes the time left until a date into a label and repeats this while the component is enabled.
 * SetEndDate stores the date, starts the repeated calls if it is active and draws at once;
 * OnEnabled starts them otherwise. Once the date has passed, RefreshTimer stops the calls and runs
 * the callback, and a new SetEndDate sets it going again.
 */
#include "ui/common/TimerRefresher.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Texts.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/UserInterface.h"
#include "player/time/TimeService.h"

namespace torvane {

COMPONENT(TimerRefresher)

using LocalizationHelpers::Localize;

namespace {

// Digits of one width, so that the text doesn't tremble.
std::string Digits(int64_t number, const char* format = "D2") {
    return "<mspace=0.45em>" + ToText(number, format) + "</mspace>";
}

} // namespace

void TimerRefresher::OnCreated() {
    if (!textContainer) textContainer = Object().Get<Label>();
}

void TimerRefresher::SetEndDate(DateTime date) {
    m_endDate = date;
    // Otherwise once it can be seen.
    if (IsActive()) LaunchTimer();
    RefreshTimer();
}

void TimerRefresher::ShowEnd(const std::optional<DateTime>& date) {
    // Switched on first, so that SetEndDate finds it active.
    Object().SetActive(date.has_value());
    if (date) SetEndDate(*date);
}

void TimerRefresher::LaunchTimer() {
    // Drops the earlier repetition, or a second SetEndDate would leave two running.
    CancelAllCalls();
    CallRepeatedly("Refresh", delayBeforeFirstCall, refreshRate, [this] { RefreshTimer(); });
}

std::string TimerRefresher::Chrono() const {
    const bool isForced = forceColor != Color{0, 0, 0, 0};
    return "<sprite name=CHRONO color=#" + (isForced ? forceColor : textContainer->color).ToHex() + "> ";
}

void TimerRefresher::RefreshTimer() {
    const auto left = std::chrono::duration_cast<std::chrono::milliseconds>(m_endDate - Now());
    // Exactly zero is still written as a time; only a date that has passed ends the countdown.
    if (left.count() < 0) {
        CancelAllCalls();
        // Emptied before it is called, so it runs once, and a callback that sets a new Callback
        // keeps it.
        if (const auto callback = std::exchange(Callback, nullptr)) callback();
        return;
    }
    textContainer->SetText(Write(left));
    // The new text may be wider or narrower than the last.
    RebuildLayout(Object());
}

std::string TimerRefresher::Words() const {
    const Texts& texts = System<Texts>();
    // An unknown key is taken as the format itself, so "{0}" works without an entry in the texts.
    return texts.Has(stringFormatText) ? texts.Get(stringFormatText) : stringFormatText;
}

std::string TimerRefresher::Write(std::chrono::milliseconds left) const {
    // Whole units are cut off, not rounded. 26 h 3 min 4 s are 93784 s: 1 day, 26 % 24 = 2 hours,
    // 1563 % 60 = 3 minutes and 4 seconds.
    const int64_t seconds = left.count() / 1000;
    const int64_t days = seconds / (24 * 3600);
    const std::string hours = Digits(seconds / 3600 % 24);
    const std::string minutes = Digits(seconds / 60 % 60);
    // Whole days are dropped here: 27 h 5 min gives 03 and 05.
    if (formatMode == FormatMode::Detailed) return Format(Words(), hours, minutes);
    if (formatMode == FormatMode::OnlyTime)
        return (hasClock ? Chrono() : "") + Format(Words(), System<TimeService>().GetTimerString(left));

    // Days come without a leading zero and only from one full day on; hours and minutes are
    // written even when they are 0.
    std::string time = days >= 1 ? Digits(days, "") + Localize("Timer.ShortDay") + ' ' : "";
    time += hours + Localize("Timer.ShortHour") + ' ' + minutes + Localize("Timer.ShortMinute");
    if (formatMode == FormatMode::Timer) time += ' ' + Digits(seconds % 60) + Localize("Timer.ShortSecond");
    return Format(Words(), time);
}

} // namespace torvane
