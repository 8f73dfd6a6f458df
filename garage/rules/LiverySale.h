#pragma once
#include "core/content/Currency.h"

#include <cstdint>
#include <optional>

namespace torvane {

// How the player can get one livery now. A value of the moment: prices change over midnight.
struct LiverySale {
    LiverySale() = default;
    explicit LiverySale(int32_t liveryId);

    enum class Way {
        // It is his, or nobody sells it.
        None,
        // For its usual price.
        Price,
        // It is among today's offers of the shop.
        DailyOffer,
        // For real money.
        Store,
        // It is a reward of the running season.
        RacePass,
    };
    Way way = Way::None;
    // He has it for good.
    bool isOwned = false;
    // He may wear it, for good or as a member.
    bool canBeWorn = false;
    // In credits, unless the store sells it.
    Currency price = Currency::Credits(0);
    // What the calendar or the shop takes off the price; the shop's offer where both do. In percent.
    int32_t discount = 0;

    // There is nothing to show of a livery that he neither has nor can get.
    bool IsShown() const { return canBeWorn || way != Way::None; }
    bool IsForCredits() const { return way == Way::Price || way == Way::DailyOffer; }
};

// The one to advertise: the first of the day's discounts. No other takes its place when he has it.
std::optional<int32_t> GetFeaturedLivery();

enum class LiveryPurchase {
    Done,
    // The player has seen another price: nothing is charged.
    PriceHasChanged,
    // RequireFunds(price, "Livery") helps him.
    TooExpensive,
};
// Pays the price that the player has seen and gives him the livery: all of it, or nothing.
LiveryPurchase BuyLivery(int32_t liveryId, const Currency& seenPrice);
// The same with the livery's car, which has all of its blueprints. A livery that he may choose anyway costs nothing.
LiveryPurchase UnlockCarInLivery(int32_t liveryId, const Currency& seenPrice);

} // namespace torvane
