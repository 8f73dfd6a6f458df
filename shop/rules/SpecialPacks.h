#pragma once
#include "shop/rules/ShopItemData.h"

namespace torvane {

// The packs above the shop's other offers: what they hold tells the store's product, or WelcomePack for the free one.
struct SpecialPack {
    enum class Kind { Welcome, Vip, RacePass, RacePassSubscription, StarterDiscount, Starter, Division, League };
    Kind kind{};
    ShopItemData offer;
};

// Those that the player can have now, in the shop's order.
std::vector<SpecialPack> SpecialPacksOnOffer();
// None when it isn't on offer.
std::optional<SpecialPack> FindSpecialPack(SpecialPack::Kind kind);
// Its discount for new teams is a kind of its own.
std::optional<SpecialPack> FindStarterPack();

// The free pack for new players.
struct WelcomePack {
    static constexpr const char* kId = "welcomepack";
    static std::vector<Payout> Payouts();
};

} // namespace torvane
