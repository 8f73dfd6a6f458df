#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"

#include <cstdint>

namespace torvane {

// A price in credits, or a product of the store.
struct PriceData {
    int32_t OriginalPrice = 0;
    // As a share: 0.25 is 25 %.
    float Discount = 0;
    int32_t Price = 0;
    std::string IapId;
    MEMBERS(OriginalPrice, Discount, Price, IapId)

    bool IsIap() const { return !IapId.empty(); }
    // As the player reads it.
    int32_t DiscountPercent() const;
};

// Sold for a while and by some stores only; "All" names every store.
struct StoreExclusive {
    DateTime StartDate{};
    DateTime EndDate{};
    std::vector<std::string> Stores;
    MEMBERS(StartDate, EndDate, Stores)
};

struct LiveryPricesStruct {
    // In credits, by the car's category.
    std::vector<int32_t> _liveryPricesByCategory;
    // By the livery's id, as all that follows.
    OrderedMap<int32_t, PriceData> _liveryDiscounts;
    std::map<int32_t, StoreExclusive> _storeExclusiveLiveries;
    MEMBERS(_liveryPricesByCategory, _liveryDiscounts, _storeExclusiveLiveries)
};

} // namespace torvane
