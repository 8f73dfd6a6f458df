#include "ui/common/widgets/DetailedTimerRefresher.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "player/time/TimeService.h"

namespace torvane {

COMPONENT(DetailedTimerRefresher, "Label")

namespace {

// Its two largest units: "1d 02h", "05h 07m".
std::string Write(std::chrono::minutes time) {
    using LocalizationHelpers::Localize;
    const int64_t days = time.count() / (24 * 60);
    const std::string hours = Format("{0:D2}", time.count() / 60 % 24) + Localize("Timer.ShortHour");
    if (days > 0) return std::to_string(days) + Localize("Timer.ShortDay") + ' ' + hours;
    return hours + ' ' + Format("{0:D2}", time.count() % 60) + Localize("Timer.ShortMinute");
}

} // namespace

void DetailedTimerRefresher::SetDetails(DateTime endDate, std::chrono::minutes duration) {
    _endDate = endDate;
    _duration = duration;
    RefreshTimer();
}

void DetailedTimerRefresher::OnEnabled() {
    CallRepeatedly("Refresh", 0, 1, [this] { RefreshTimer(); });
}

void DetailedTimerRefresher::RefreshTimer() {
    const auto left = _endDate - Now();
    if (left.count() < 0) {
        CancelAllCalls();
        if (const auto callback = std::exchange(Callback, nullptr)) callback();
        return;
    }
    const std::string time = Write(std::chrono::duration_cast<std::chrono::minutes>(left));
    Object().Get<Label>()->SetText(Format(stringFormatText, time, Write(_duration)));
}

} // namespace torvane
