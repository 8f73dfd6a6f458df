/*
 * Writes the time left and the whole duration in the same form and puts both into the label's
 * words.
 */
#include "ui/common/widgets/DetailedTimerRefresher.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(DetailedTimerRefresher, "Label")

namespace {

// Its two largest units: "1d 02h", "05h 07m".
std::string InWords(std::chrono::minutes time) {
    using LocalizationHelpers::Localize;
    // 1570 minutes become 1 day and 2 hours, "1d 02h"; the remaining 10 minutes are dropped.
    const int64_t days = time.count() / (24 * 60);
    const std::string hours = Format("{0:D2}", time.count() / 60 % 24) + Localize("Timer.ShortHour");
    if (days > 0) return std::to_string(days) + Localize("Timer.ShortDay") + ' ' + hours;
    return hours + ' ' + Format("{0:D2}", time.count() % 60) + Localize("Timer.ShortMinute");
}

} // namespace

void DetailedTimerRefresher::SetDetails(DateTime endDate, std::chrono::minutes duration) {
    // Stored first, so that anything written from SetEndDate on uses the new duration.
    m_duration = duration;
    SetEndDate(endDate);
}

std::string DetailedTimerRefresher::Write(std::chrono::milliseconds left) const {
    // Seconds are cut off: with 59 left it reads 00h 00m.
    return Format(Words(), InWords(std::chrono::duration_cast<std::chrono::minutes>(left)), InWords(m_duration));
}

} // namespace torvane
