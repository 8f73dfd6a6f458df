#pragma once
#include "backend/client/records/LiveryPricesStruct.h"
#include "core/content/CarModel.h"

#include <optional>

namespace torvane {

class DatabaseService;

// What every livery costs and who may have it.
class LiveryPrices {
public:
    LiveryPrices() = default;
    explicit LiveryPrices(LiveryPricesStruct prices) : m_prices(std::move(prices)) {}

    PriceData GetPriceDataOf(int32_t liveryId, const DatabaseService& catalogue) const;
    // The first of the day's discounts.
    std::optional<int32_t> GetFeaturedLivery() const;
    // May be shown and bought now. Of those that no store has for itself, these are a car's first two.
    bool IsLiveryAvailable(int32_t liveryId, const CarModel& cars, DateTime now, std::string_view store) const;
    // None for a livery that every store has.
    const StoreExclusive* TryGetExclusiveStore(int32_t liveryId) const;
    // Belongs to some stores, or costs real money.
    bool IsSpecialLivery(int32_t liveryId, const DatabaseService& catalogue) const;

private:
    LiveryPricesStruct m_prices;
};

} // namespace torvane
