#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>

namespace torvane {

// The rewards of a month's days.
struct CalendarContent {
    int32_t season = 0;
    int32_t league = 0;
    int32_t index = 0;
    std::string Days;
    int32_t currentDay = 0;
    MEMBERS(season, league, index, Days, currentDay)

    static constexpr const char* kContentType = "metadata.calendar";
};

} // namespace torvane
