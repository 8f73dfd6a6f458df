#pragma once
#include "backend/client/records/TradeStore.h"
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
    OrderedMap<std::string, int32_t> TradedItems;
    std::map<std::string, DateTime> DateClaimed;
    // When it was bought. The seller has one sale a day.
    DateTime Date;
    MEMBERS(BuyerId, TradedItems, DateClaimed, Date)

    // The seller hasn't got his money yet.
    bool IsUnclaimed(const std::string& itemId) const {
        const auto date = DateClaimed.find(itemId);
        return date != DateClaimed.end() && date->second < DateTime{};
    }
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
    // What he wishes for.
    torvane::TradeStore TradeStore;
    MEMBERS(UserTradeHistory, UserTradeItems, TradeStore)
};

} // namespace torvane
