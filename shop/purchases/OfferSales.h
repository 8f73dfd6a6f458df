#pragma once
#include "cards/rules/RewardClaims.h"
#include "shop/rules/ShopItemData.h"
#include "shop/rules/ShopMemory.h"

namespace torvane {

// Sells the shop's offers: for cash, credits and tokens, for an advert, or for nothing. Price, goods and counters
// change in one frame or not at all. What costs real money goes to the store and comes by itself.
class OfferSales {
public:
    enum class Outcome {
        Bought,
        // The store has it now.
        InStore,
        // RequireFunds(PriceOf(offer), …) helps him.
        TooExpensive,
        NoAdvert,
        // The backend can't be had for its cards, and he has paid nothing.
        NoAnswer,
        // Sold out, or not for him.
        NotSold,
    };

    // What the player pays for it now. A car costs as much as he lacks of it.
    static Currency PriceOf(const ShopItemData& offer);
    static bool CanBuy(const ShopItemData& offer);
    // Whether the player lacks, and can use, something of what the store sells for some time.
    static bool IsOfUse(const ShopItemData& offer);
    // Common cards that he pays for join the others at once; he buys several in a row and sees them count up.
    static bool IsAddedQuietly(const ShopItemData& offer);
    // One at a time: while it runs, RewardClaims::IsClaiming() greys the buttons.
    Task<Outcome> Buy(ShopItemData offer);

private:
    Task<Outcome> Claim(ShopItemData offer);
    bool Settle(const ShopItemData& offer, const Currency& price);

    UserService& m_player = System<UserService>();
    ShopMemory& m_memory = m_player.Part<ShopMemory>();
    RewardClaims& m_claims = System<RewardClaims>();
};

} // namespace torvane
