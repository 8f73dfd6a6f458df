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
    // Those of today.
    explicit LiveryPrices(LiveryPricesStruct prices);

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
    // They end at midnight, like their countdowns, also for a player who has the game open.
    bool HasDiscounts() const;

    LiveryPricesStruct m_prices;
    std::chrono::sys_days m_day;
};

} // namespace torvane
