#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>

namespace torvane {

// A present of one of these kinds: of the calendar, or of the prize wheel.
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

} // namespace torvane
