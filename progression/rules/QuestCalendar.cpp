/*
 * Tells from the dates that have already brought quests whether new ones are due, and otherwise
 * takes the next reset from the time service.
 */
#include "progression/rules/QuestCalendar.h"

#include "core/time/GameClock.h"
#include "player/time/TimeService.h"

namespace torvane {

using std::chrono::days;

bool QuestCalendar::IsNewDay() const {
    constexpr DateTime kFirstDay = std::chrono::sys_days(std::chrono::year{2026} / 1 / 1);
    return Now() >= kFirstDay && !m_memory.QuestDays.Contains(Now());
}

bool QuestCalendar::IsNewWeek() const {
    if (!IsNewDay()) return false;
    const auto monday = MondayOf(Today());
    // Looks at the whole week, also at days after today, since the clock may have been ahead
    // before.
    for (int day = 0; day < 7; ++day) {
        if (m_memory.QuestDays.Contains(monday + days{day})) return false;
    }
    return true;
}

DateTime QuestCalendar::NextDay() const { return IsNewDay() ? Now() : System<TimeService>().NextDailyReset; }

DateTime QuestCalendar::NextWeek() const { return IsNewWeek() ? Now() : System<TimeService>().NextWeeklyReset; }

} // namespace torvane
