/*
 * Numbers the week of a date and finds the first and last day of a numbered week by counting whole
 * days from 1 January. Both ends of a week are reckoned from the same eve, one and seven days on.
 */
#include "core/util/DateHelperTool.h"

namespace torvane::DateHelperTool {
namespace {

using std::chrono::days;
using std::chrono::sys_days;

// The day before the week begins.
sys_days EveOfWeek(int year, int weekOfYear, std::chrono::weekday firstDayOfWeek) {
    const sys_days newYear = std::chrono::year(year) / 1 / 1;
    const int offset =
        static_cast<int>(firstDayOfWeek.c_encoding()) - static_cast<int>(std::chrono::weekday(newYear).c_encoding());
    // For week 1 of 2021 and Sunday, 1 January is a Friday, so the offset is 0 - 5 = -5. That is
    // below -3 and a full week is added: two days after 1 January is the 3rd, the eve of the 4th.
    const int weeks = offset >= -3 ? weekOfYear - 1 : weekOfYear;
    return newYear + days(offset + 7 * weeks);
}

} // namespace

int GetIso8601WeekOfYear(DateTime time) {
    // The week belongs to the year of its Thursday.
    const sys_days thursday = MondayOf(DateOf(time)) + days(3);
    const std::chrono::year_month_day date(thursday);
    // For 2021-01-01 the Thursday is 2020-12-31, 365 days after its 1 January; 365 / 7 is 52,
    // which makes week 53.
    return static_cast<int>((thursday - sys_days(date.year() / 1 / 1)).count() / 7 + 1);
}

DateTime FirstDateOfWeek(int year, int weekOfYear, std::chrono::weekday firstDayOfWeek) {
    return EveOfWeek(year, weekOfYear, firstDayOfWeek) + days(1);
}

DateTime LastDateOfWeek(int year, int weekOfYear, std::chrono::weekday firstDayOfWeek) {
    return EveOfWeek(year, weekOfYear, firstDayOfWeek) + days(7);
}

} // namespace torvane::DateHelperTool
