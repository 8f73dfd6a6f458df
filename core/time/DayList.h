#pragma once
#include "core/util/FixedSizedQueue.h"
#include "engine/base/DateTime.h"
#include "engine/base/JsonValue.h"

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
    // More than a year: a clock that is a whole year ahead brings no date back.
    static constexpr size_t kMostDays = 400;

    // The latest ones, in the order in which they came.
    FixedSizedQueue<std::chrono::sys_days> m_days{kMostDays};
};

} // namespace torvane
