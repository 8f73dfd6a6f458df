/*
 * Derives the resets of day, week and season from today's date and turns times into text for
 * screens. The values are a snapshot: they stay as they are until GenerateConstants runs again,
 * which SetSeason does itself. Before SetSeason a stand-by season of two weeks fills the same
 * fields, so readers needn't ask whether one is loaded.
 */
#include "player/time/TimeService.h"

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/device/RemoteConfiguration.h"

#include <cmath>

namespace torvane {

using std::chrono::days;

void TimeService::GenerateConstants() {
    constexpr days kWithoutSeason{14};
    constexpr double kWeek = 7 * 24 * 3600;
    const auto today = Today();
    NextDailyReset = today + days{1};
    // On a Monday this is the Monday after, not today.
    NextWeeklyReset = MondayOf(today) + days{7};
    if (!m_hasSeason) {
        NextSeasonReset = NextWeeklyReset;
        // Today is then 7 to 13 days after the start, which makes it week 2 of 2.
        LastSeasonReset = NextWeeklyReset - kWithoutSeason;
    }
    CurrentWeek = static_cast<int32_t>(std::floor(ToSeconds(today - LastSeasonReset) / kWeek)) + 1;
    // Rounded to the nearest week: 31 days are 4.43 weeks and give 4.
    MaxWeek = static_cast<int32_t>(std::lrint(ToSeconds(NextSeasonReset - LastSeasonReset) / kWeek));
}

void TimeService::SetSeason(DateTime start, DateTime end) {
    // Has to be set before the call below, which would otherwise overwrite both dates.
    m_hasSeason = true;
    LastSeasonReset = start;
    NextSeasonReset = end;
    GenerateConstants();
}

DateTime TimeService::SubscriptionOfferEndDate() const {
    const int duration = System<RemoteConfiguration>().GetInt("RacePassSubscriptionOfferDuration", -1);
    // A negative duration, also the default when none is configured, leaves the offer open until
    // the season's end.
    if (duration < 0) return NextSeasonReset;
    return std::min(LastSeasonReset + std::chrono::seconds{duration}, NextDailyReset);
}

std::string TimeService::GetTimerString(std::chrono::milliseconds left) const {
    struct Unit {
        const char* key;
        int64_t amount;
    };
    const int64_t seconds = std::chrono::duration_cast<std::chrono::seconds>(left).count();
    const std::array<Unit, 4> units{{{"Timer.ShortDay", seconds / (24 * 3600)},
                                     {"Timer.ShortHour", seconds / 3600 % 24},
                                     {"Timer.ShortMinute", seconds / 60 % 60},
                                     {"Timer.ShortSecond", seconds % 60}}};
    const Texts& texts = System<Texts>();
    const auto write = [&](const Unit& unit, const char* format) {
        return ToText(unit.amount, format) + texts.Get(unit.key);
    };
    // The largest unit and the one below it.
    const auto first = std::ranges::find_if(units, [](const Unit& unit) { return unit.amount > 0; });
    // Covers seconds alone as well as zero and negative times, where no unit is above 0, and keeps
    // first[1] inside the array.
    if (first >= units.end() - 1) return write(units.back(), "");
    // Only days go without a leading zero: 93780 seconds give "1d 02h", 10800 give "03h 00m".
    return write(*first, first == units.begin() ? "" : "D2") + ' ' + write(first[1], "D2");
}

std::string TimeService::GetEventDates(DateTime start, DateTime end) const {
    const Texts& texts = System<Texts>();
    const auto monthOf = [&](const std::chrono::year_month_day& date) {
        return texts.GetCulture().shortMonthNames.at(static_cast<unsigned>(date.month()) - 1);
    };
    const std::chrono::year_month_day from{DateOf(start)};
    // The end is exclusive, so an end on Mar 7 is written as Mar 6.
    const std::chrono::year_month_day to{DateOf(end) - std::chrono::days{1}};
    return "<sprite name=CHRONO> " + (from == to
                                          ? texts.Get("Timer.Date", monthOf(from), static_cast<unsigned>(from.day()))
                                          : texts.Get("Timer.Period", monthOf(from), static_cast<unsigned>(from.day()),
                                                      monthOf(to), static_cast<unsigned>(to.day())));
}

} // namespace torvane
