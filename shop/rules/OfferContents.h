#pragma once
#include "engine/device/Store.h"
#include "shop/rules/ShopItemData.h"

namespace torvane {

// What an offer holds, whoever sells it.
std::vector<Payout> PayoutsOf(const ShopItemData& offer);
// The car or livery among it: "CAR", "LIVERY".
std::optional<int32_t> FindPayout(const std::vector<Payout>& payouts, std::string_view kind);
// What the pack is called.
std::string PackTitle(const std::string& productId);
// The date on which it can be had for the last time. Only for those that end.
std::string LastDayOf(const ShopItemData& offer);

} // namespace torvane
