#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/JsonValue.h"

#include <vector>

namespace torvane {

// Dates, in UTC, of which each counts once, in whatever order a clock shows them: devices are set ahead and back. A
// member of a stored record.
class DayList {
public:
    // False when that moment's date has counted before.
    bool Add(DateTime moment);
    bool Contains(DateTime moment) const;
    // As if it had never counted.
    void Remove(DateTime moment);

    JsonValue WriteJson() const;
    void ReadFromJson(const JsonValue& json);

private:
    // The latest ones, in the order in which they came.
    std::vector<std::chrono::sys_days> m_days;
};

} // namespace torvane
