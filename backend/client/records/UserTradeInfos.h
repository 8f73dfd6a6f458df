#pragma once
#include "backend/client/records/UserTradeItems.h"
#include "engine/base/DateTime.h"
#include "engine/base/Members.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace torvane {

struct TransactionInfos {
    std::string BuyerId;
    std::map<std::string, int32_t> TradedItems;
    std::map<std::string, DateTime> DateClaimed;
    MEMBERS(BuyerId, TradedItems, DateClaimed)
};

struct UserTradeHistory {
    std::string PlayerId;
    std::vector<TransactionInfos> Transactions;
    MEMBERS(PlayerId, Transactions)
};

// What a friend trades and has traded.
struct UserTradeInfos {
    torvane::UserTradeHistory UserTradeHistory;
    torvane::UserTradeItems UserTradeItems;
    MEMBERS(UserTradeHistory, UserTradeItems)
};

} // namespace torvane
