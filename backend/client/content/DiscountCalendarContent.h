/*
 * Describes the lower prices of one day for a category: general amounts, single liveries and VIP
 * terms. The day is kept as text, and Day() reads it anew on each call, so hold on to the result
 * when comparing many entries.
 */
#pragma once
#include "engine/base/Format.h"
#include "engine/base/Members.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace torvane {

struct LiveriesStruct {
    int32_t LiveryId = 0;
    int32_t DiscountValue = 0;
    MEMBERS(LiveryId, DiscountValue)
};

// A day with lower prices.
struct DiscountCalendarContent {
    std::string Category;
    std::string Date;
    int32_t DiscountCreditValue = 0;
    int32_t DiscountCashValues = 0;
    std::vector<LiveriesStruct> Liveries;
    bool IsVip = false;
    int32_t VIPDiscountCreditValue = 0;
    MEMBERS(Category, Date, DiscountCreditValue, DiscountCashValues, Liveries, IsVip, VIPDiscountCreditValue)

    static constexpr const char* kContentType = "metadata.discountCalendar";
    // None when the date can't be read.
    std::optional<std::chrono::sys_days> Day() const {
        // The result has the precision of a day, so any time of day in the text is lost.
        const std::optional<DateTime> date = ParseDate(Date);
        // The value is wrapped in an optional because a bare day and std::nullopt have no common
        // type for the conditional.
        return date ? std::optional(DateOf(*date)) : std::nullopt;
    }
};

} // namespace torvane
