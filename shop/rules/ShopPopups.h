#pragma once
#include "shop/rules/ShopItemData.h"

namespace torvane {

// Popups that tell what an offer of the shop holds before it is paid.

struct BoosterOffer {
    static constexpr const char* kLayout = "BoosterContentPopup";
    ShopItemData offer;
};
// Cards, blueprints or a joker of the day.
struct CardContent {
    static constexpr const char* kLayout = "CardContentPopup";
    ShopItemData offer;
};
// Cash, credits or trade tokens.
struct CurrencyPack {
    static constexpr const char* kLayout = "CurrencyPack";
    ShopItemData offer;
};
// A car that is on offer for some time; without an id the first one that the player lacks.
struct CarPurchase {
    static constexpr const char* kLayout = "CarPurchasePopup";
    std::string offerId;
};

} // namespace torvane
