#pragma once
#include "backend/client/records/CalendarReward.h"
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

struct CalendarDay {
    std::vector<CalendarReward> Rewards;
    MEMBERS(Rewards)
};

// Presents for coming back every day.
struct CalendarContent {
    int32_t season = 0;
    int32_t league = 0;
    int32_t index = 0;
    // A list of CalendarDay as JSON text.
    std::string Days;
    int32_t currentDay = 0;
    MEMBERS(season, league, index, Days, currentDay)

    static constexpr const char* kContentType = "metadata.calendar";
};

} // namespace torvane
