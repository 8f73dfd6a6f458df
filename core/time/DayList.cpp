#include "core/time/DayList.h"

#include "engine/base/Contains.h"

#include <algorithm>

namespace torvane {
namespace {

// More than a year: a clock that is a whole year ahead brings no date back.
constexpr size_t kMostDays = 400;

} // namespace

bool DayList::Add(DateTime moment) {
    if (Contains(moment)) return false;
    if (m_days.size() == kMostDays) m_days.erase(m_days.begin());
    m_days.push_back(DateOf(moment));
    return true;
}

bool DayList::Contains(DateTime moment) const { return torvane::Contains(m_days, DateOf(moment)); }

void DayList::Remove(DateTime moment) { std::erase(m_days, DateOf(moment)); }

// As days since 1970, which is the shortest.
JsonValue DayList::WriteJson() const {
    JsonValue::Array days;
    for (const std::chrono::sys_days day : m_days) days.emplace_back(int64_t{day.time_since_epoch().count()});
    return days;
}

void DayList::ReadFromJson(const JsonValue& json) {
    m_days.clear();
    if (json.IsNull()) return;
    for (const JsonValue& day : json.AsArray()) {
        m_days.emplace_back(std::chrono::days{day.AsInteger<int32_t>()});
    }
}

} // namespace torvane
