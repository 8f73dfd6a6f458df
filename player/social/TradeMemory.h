#pragma once
#include "backend/client/records/TradeStore.h"
#include "core/time/DayList.h"
#include "engine/base/Members.h"

#include <string>
#include <vector>

namespace torvane {

// What the player's document keeps of trades with his friends.
struct TradeMemory {
    // What he asks them for.
    torvane::TradeStore TradeStore;
    // On which one of them has given him a blueprint, and whether today's may still come.
    DayList TradeDays;
    bool DailyTradeAvailable = true;
    // Those whose sale an earlier version has paid, and each sale that has been paid since.
    DayList SaleDays;
    std::vector<std::string> PaidSales;
    MEMBERS(TradeStore, TradeDays, DailyTradeAvailable, SaleDays, PaidSales)
};

} // namespace torvane
