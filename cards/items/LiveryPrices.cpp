/*
 * Answers what a livery costs and whether it may be had, from one set of prices that is stamped
 * with the day of its construction. A price is sought as a discount first, then as a store
 * product, then by the category of the livery's car. Liveries that belong to certain stores follow
 * their own dates and store names, the others their place in the car's list.
 */
#include "cards/items/LiveryPrices.h"

#include "cards/items/DatabaseService.h"
#include "core/content/RacingContent.h"
#include "core/kinds/LiveryId.h"
#include "core/time/GameClock.h"
#include "engine/base/Format.h"
#include "engine/base/LetterCase.h"

namespace torvane {
namespace {

// Liveries that only the store sells, with their product.
const std::map<int32_t, std::string> kStoreProducts{{101504, "com.vxm.torvane.rezivudazozezara720r"}};

} // namespace

LiveryPrices::LiveryPrices(LiveryPricesStruct prices) : m_prices(std::move(prices)), m_day(Today()) {}

bool LiveryPrices::HasDiscounts() const { return !m_prices._liveryDiscounts.empty() && m_day == Today(); }

PriceData LiveryPrices::GetPriceDataOf(int32_t liveryId, const DatabaseService& catalogue) const {
    const auto card = catalogue.GetItemFromInternalDB(CarOfLivery(liveryId));
    const auto discount = m_prices._liveryDiscounts.find(liveryId);
    if (HasDiscounts() && discount != m_prices._liveryDiscounts.end() && card) return discount->second;
    if (const auto product = kStoreProducts.find(liveryId); product != kStoreProducts.end()) {
        return PriceData{.IapId = product->second};
    }
    // Only a livery without discount or store product gets here, so one that the store sells needs
    // no car in the catalogue.
    if (!card) throw std::out_of_range(Format("Livery {0} belongs to no car", liveryId));
    // at() throws too when the list has no price for the category.
    const int32_t price = m_prices._liveryPricesByCategory.at(static_cast<size_t>(card->gTcategory));
    return PriceData{.OriginalPrice = price, .Price = price};
}

std::optional<int32_t> LiveryPrices::GetFeaturedLivery() const {
    // front() needs at least one discount, which HasDiscounts has made sure of.
    return HasDiscounts() ? std::optional(m_prices._liveryDiscounts.front().first) : std::nullopt;
}

bool LiveryPrices::IsLiveryAvailable(int32_t liveryId, const CarModel& cars, DateTime now,
                                     std::string_view store) const {
    if (const StoreExclusive* exclusive = TryGetExclusiveStore(liveryId)) {
        // The start belongs to the period and the end doesn't: at EndDate itself the livery is
        // gone.
        return exclusive->StartDate <= now && now < exclusive->EndDate &&
               std::ranges::any_of(
                   exclusive->Stores,
                   [&](const std::string& name) {
                       return EqualsIgnoringCase(name, "All") || EqualsIgnoringCase(name, store);
                   });
    }
    if (!cars.Exists(CarOfLivery(liveryId))) return false;
    const std::vector<int32_t> liveries = cars.Get(CarOfLivery(liveryId)).Liveries;
    // A livery that isn't in the list gets the list's size as its place, so the smaller of 2 and
    // the size shuts it out: with one livery, 1 < 1 is false.
    return std::ranges::find(liveries, liveryId) - liveries.begin() < std::min<ptrdiff_t>(2, std::ssize(liveries));
}

const StoreExclusive* LiveryPrices::TryGetExclusiveStore(int32_t liveryId) const {
    const auto found = m_prices._storeExclusiveLiveries.find(liveryId);
    return found == m_prices._storeExclusiveLiveries.end() ? nullptr : &found->second;
}

bool LiveryPrices::IsSpecialLivery(int32_t liveryId, const DatabaseService& catalogue) const {
    // The store is asked first, so the price, which can throw, isn't looked up for a store's own
    // livery.
    return TryGetExclusiveStore(liveryId) || GetPriceDataOf(liveryId, catalogue).IsIap();
}

} // namespace torvane
