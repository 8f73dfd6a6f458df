#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/Members.h"

#include <optional>
#include <string>
#include <vector>

namespace torvane {

// Which racing event runs when: never two at once.
class EventCalendar {
public:
    // Events that take turns on the same days of a week. With a `Week` above 0 only in that one of each month.
    struct Row {
        std::vector<std::string> Events;
        // Monday is 1.
        int32_t FirstDay = 0;
        int32_t Days = 0;
        int32_t Week = 0;
        MEMBERS(Events, FirstDay, Days, Week)
    };
    struct Run {
        std::string name;
        std::chrono::sys_days begin;
        std::chrono::days length{};

        std::chrono::sys_days End() const { return begin + length; }
        // "GrandTour.2026-12-17"
        std::string Id() const;
        bool operator==(const Run&) const = default;
    };

    EventCalendar() = default;
    // Days go to the first row that wants them.
    explicit EventCalendar(std::vector<Row> rows) : m_rows(std::move(rows)) {}

    std::optional<Run> RunningAt(DateTime moment) const;
    std::optional<Run> NextAfter(DateTime moment) const;
    // None for an id that no event ever has.
    std::optional<Run> Find(const std::string& id) const;

private:
    std::vector<Run> RunsInWeekOf(std::chrono::sys_days day) const;

    std::vector<Row> m_rows;
};

} // namespace torvane
