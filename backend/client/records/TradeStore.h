#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>

namespace torvane {

// `ForSale`: friends see what is wished for. `Sold`: one of them has answered.
enum class TradeStoreStatus { Empty = 0, ForSale = 1, Sold = 2 };

// The one car of which somebody asks his friends for a blueprint.
struct TradeStore {
    TradeStoreStatus status{};
    int32_t cardId = 0;
    std::string buyerId;
    // The spare that he takes for it.
    int32_t buyerCardId = 0;
    int32_t v = 0;
    // In trade tokens, as it was paid.
    int32_t price = 0;
    MEMBERS(status, cardId, buyerId, buyerCardId, v, price)
};

} // namespace torvane
