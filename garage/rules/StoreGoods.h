#pragma once
#include "shop/rules/ShopItemData.h"

namespace torvane {

// A car or a livery that the store sells for money, with the offer by which it does.
struct StoreGoods {
    int32_t id = 0;
    ShopItemData offer;
    Product product;
};

// Also those that come with a car of the season.
std::vector<StoreGoods> LiveriesInStore();
// Cars of the season: nothing else brings them.
std::vector<StoreGoods> CarsInStore();
// The last offer counts.
std::optional<StoreGoods> FindGoods(const std::vector<StoreGoods>& goods, int32_t id);

} // namespace torvane
