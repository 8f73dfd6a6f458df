#pragma once
#include "shop/rules/ShopItemData.h"

namespace torvane {

// Cars that the store sells for some time, with liveries and more.
namespace SeasonCars {

// Whether the player lacks the car of such a pack, or a livery for it.
bool IsOfUse(const ShopItemData& pack);
// The car of the latest pack on offer that can't be had in any other way, if the player lacks it.
const ShopItemData* Find();

} // namespace SeasonCars

} // namespace torvane
