#pragma once
#include "core/content/Currency.h"

#include <optional>

namespace torvane {

// How one livery can become the player's now.
struct LiverySale {
    explicit LiverySale(int32_t liveryId);

    // He has it for good.
    bool isOwned = false;
    // He may wear it as long as he is a member.
    bool isForMember = false;
    // Can be shown to him: it is his, or sold now.
    bool isShown = false;
    // Only the store sells it, for money.
    bool isLimited = false;
    // In credits; none for one that is his or that isn't sold for them.
    std::optional<Currency> price;
    // Off its usual price, in percent.
    int32_t discount = 0;
};

enum class LiveryPurchase { Done, NotEnoughCredits, PriceHasChanged };
// Pays the price that the player has seen and gives him the livery. A car that only waits to be unlocked comes with it.
// All of it happens, or nothing.
LiveryPurchase BuyLivery(int32_t liveryId, const Currency& seenPrice);

} // namespace torvane
