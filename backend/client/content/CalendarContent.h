#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// A present of one of these kinds.
struct CalendarReward {
    std::string BoosterId;
    std::string CurrencyId;
    int32_t Amount = 0;
    std::string DiscountId;
    int32_t DiscountValue = 0;
    int32_t LiveryId = 0;
    int32_t CardId = 0;
    int32_t BlueprintId = 0;
    int32_t JokerId = 0;
    MEMBERS(BoosterId, CurrencyId, Amount, DiscountId, DiscountValue, LiveryId, CardId, BlueprintId, JokerId)
};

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
