/*
 * Remembers calendar dates, each at most once, in a queue of limited size. Every moment is cut
 * down to its date before it is compared or stored.
 */
#include "core/time/DayList.h"

#include "engine/base/Contains.h"

namespace torvane {

bool DayList::Add(DateTime moment) {
    if (Contains(moment)) return false;
    m_days.Enqueue(DateOf(moment));
    return true;
}

bool DayList::Contains(DateTime moment) const { return torvane::Contains(m_days, DateOf(moment)); }

void DayList::Remove(DateTime moment) { std::erase(m_days, DateOf(moment)); }

// As days since 1970, which is the shortest.
JsonValue DayList::WriteJson() const {
    JsonValue::Array days;
    // 2 January 1970 is written as 1, and dates before 1970 come out negative.
    for (const std::chrono::sys_days day : m_days) days.emplace_back(int64_t{day.time_since_epoch().count()});
    return days;
}

void DayList::ReadFromJson(const JsonValue& json) {
    // Cleared before the check, so that null leaves an empty list and not the old dates.
    m_days.clear();
    if (json.IsNull()) return;
    for (const JsonValue& day : json.AsArray()) {
        m_days.Enqueue(std::chrono::sys_days(std::chrono::days{day.AsInteger<int32_t>()}));
    }
}

} // namespace torvane
