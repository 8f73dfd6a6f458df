#pragma once
#include "backend/client/content/DiscountCalendarContent.h"
#include "shop/rules/ShopItemData.h"

namespace torvane {

// All that the shop sells to the player today.
struct ShopStock {
    // From the backend's answer, for the player as he is now: his league, his buildings, his subscription. `today`: the
    // day's entry in the calendar of discounts, if it has one.
    static ShopStock Make(const ShopMicroserviceResult& answer, const DiscountCalendarContent* today);

    // Without the offers of the day.
    std::vector<ShopItemData> ItemsOf(OfferType kind) const;

    // Boosters, credits, cash and tokens first, then the offers of the day.
    std::vector<ShopItemData> shopItems;
    // Cars and liveries.
    std::vector<ShopItemData> timedOffers;
    ShopItemData dailyVideoOffer;
    // Today's, at that discount in percent.
    std::vector<int32_t> liveryOfferIds;
    int32_t liveryDiscountValue = 0;
    bool operator==(const ShopStock&) const = default;
};

} // namespace torvane
