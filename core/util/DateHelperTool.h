#pragma once
#include "engine/base/DateTime.h"

namespace torvane::DateHelperTool {

// From 1 to 53; weeks begin on Monday, and the year's first one has its first Thursday.
int GetIso8601WeekOfYear(DateTime time);

// Of a week by its number, where weeks begin on `firstDayOfWeek`.
DateTime FirstDateOfWeek(int year, int weekOfYear, std::chrono::weekday firstDayOfWeek);
DateTime LastDateOfWeek(int year, int weekOfYear, std::chrono::weekday firstDayOfWeek);

} // namespace torvane::DateHelperTool
