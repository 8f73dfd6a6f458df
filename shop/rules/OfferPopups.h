#pragma once
#include "core/content/Currency.h"

#include <functional>

namespace torvane {

// Popups about what can be bought, as other screens open them.

// The club, offered to those who aren't in it; `isExplanation`: told to a member.
struct VipSubscription {
    static constexpr const char* kLayout = "VipSubscriptionPopup";
    bool isExplanation = false;
};
// Every price that can't be paid leads here: EconomyService::Missing tells what the player lacks.
struct NotEnoughCurrency {
    static constexpr const char* kLayout = "NotEnoughCurrency";
    Currency missing;
};
// Whether what he lacks of cash is to be paid with credits.
struct PayWithCredits {
    static constexpr const char* kLayout = "PayWithCreditsPopup";
    std::function<void()> accepted;
};
struct NotEnoughTradeTokens {
    static constexpr const char* kLayout = "NotEnoughTradeTokensPopup";
    Currency missing;
};
// The same before a race that costs a token.
struct NotEnoughTokensRace {
    static constexpr const char* kLayout = "NotEnoughTokensRacePopup";
    Currency missing = Currency::Tradetokens(1);
};
// The shop has blueprints of this car today.
struct BlueprintInShop {
    static constexpr const char* kLayout = "BlueprintInShopPopup";
    int32_t car = -1;
};
// A livery that is among today's offers.
struct LiveryOffer {
    static constexpr const char* kLayout = "LiveryPopup";
    int32_t liveryId = 0;
};
// One that is sold for money.
struct SpecialLivery {
    static constexpr const char* kLayout = "SpecialLiveryPopup";
    int32_t liveryId = 0;
};

} // namespace torvane
