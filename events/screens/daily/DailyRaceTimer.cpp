/*
 * Writes the time left in two localized units of at least two digits, hours with minutes or
 * minutes with seconds.
 */
#include "events/screens/daily/DailyRaceTimer.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(DailyRaceTimer, "Label")

std::string DailyRaceTimer::Write(std::chrono::milliseconds left) const {
    using LocalizationHelpers::Localize;
    const int64_t seconds = left.count() / 1000;
    const std::string minutes = Format("{0:D2}", seconds / 60 % 60) + Localize("Timer.ShortMinute");
    // 11h 2min 30s are 39750 seconds: 39750 / 3600 = 11 and 662 % 60 = 2 give "11h 02m", and the
    // 30 seconds are dropped.
    if (seconds >= 3600)
        return Format(Words(), Format("{0:D2}", seconds / 3600) + Localize("Timer.ShortHour") + ' ' + minutes);
    return Format(Words(), minutes + ' ' + Format("{0:D2}", seconds % 60) + Localize("Timer.ShortSecond"));
}

} // namespace torvane
