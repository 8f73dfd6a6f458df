/*
 * Works out the runs of events from the rows each time it is asked, with no list of dates kept.
 * RunsInWeekOf asks RunOf for each row's run in a week, drops those that overlap one of an earlier
 * row and sorts the rest by their begin; the public methods search these weeks.
 */
#include "backend/local/EventCalendar.h"

#include "engine/base/Format.h"

#include <algorithm>

namespace torvane {
namespace {

using std::chrono::days;
using std::chrono::sys_days;

// The end is exclusive: three days from Monday end as Thursday begins, so a run from Thursday on
// fits.
bool Overlap(const EventCalendar::Run& one, const EventCalendar::Run& other) {
    return one.begin < other.End() && other.begin < one.End();
}

// None in a week in which the row has no event.
std::optional<EventCalendar::Run> RunOf(const EventCalendar::Row& row, sys_days monday) {
    const sys_days begin = monday + days{row.FirstDay - 1};
    const std::chrono::year_month_day date = begin;
    // Days 1 to 7 give 1, and the 17th gives (17 + 6) / 7 = 3.
    const int weekOfMonth = (static_cast<int>(static_cast<unsigned>(date.day())) + 6) / 7;
    if (row.Events.empty() || (row.Week != 0 && weekOfMonth != row.Week)) return std::nullopt;
    const int month = static_cast<int>(static_cast<unsigned>(date.month())) - 1;
    const int week = monday.time_since_epoch().count() / 7;
    // A monthly row takes turns by month, as counting weeks would skip events: with three events,
    // December is 11 and gets the one at index 2.
    const int turn = row.Week == 0 ? week : month;
    return EventCalendar::Run{row.Events[static_cast<size_t>(turn) % row.Events.size()], begin, days{row.Days}};
}

} // namespace

std::string EventCalendar::Run::Id() const { return name + '.' + ToText(DateTime(begin), "yyyy-MM-dd"); }

std::vector<EventCalendar::Run> EventCalendar::RunsInWeekOf(sys_days day) const {
    std::vector<Run> runs;
    for (const Row& row : m_rows) {
        const auto run = RunOf(row, MondayOf(day));
        if (run && std::ranges::none_of(runs, [&](const Run& other) { return Overlap(*run, other); })) {
            runs.push_back(*run);
        }
    }
    std::ranges::sort(runs, {}, &Run::begin);
    return runs;
}

std::optional<EventCalendar::Run> EventCalendar::RunningAt(DateTime moment) const {
    for (const Run& run : RunsInWeekOf(DateOf(moment))) {
        if (run.begin <= moment && moment < run.End()) return run;
    }
    return std::nullopt;
}

std::optional<EventCalendar::Run> EventCalendar::NextAfter(DateTime moment) const {
    // The same weekday in the same week of a month returns after 28 or 35 days, which six weeks
    // cover for weeks 1 to 4.
    constexpr int kWeeks = 6;
    const auto today = DateOf(moment);
    for (int week = 0; week < kWeeks; ++week) {
        for (const Run& run : RunsInWeekOf(today + days{7 * week})) {
            if (run.begin > moment) return run;
        }
    }
    return std::nullopt;
}

std::optional<EventCalendar::Run> EventCalendar::Find(const std::string& id) const {
    // The date only picks the week; comparing the whole id below turns away a wrong name. Without
    // a dot, the whole id is tried as a date.
    const auto begin = ParseDate(id.substr(std::min(id.size(), id.find('.') + 1)));
    if (!begin) return std::nullopt;
    for (const Run& run : RunsInWeekOf(DateOf(*begin))) {
        if (run.Id() == id) return run;
    }
    return std::nullopt;
}

} // namespace torvane
