#pragma once
#include "cards/items/Item.h"
#include "core/content/Currency.h"

#include <memory>

namespace torvane {

int32_t MissingBlueprints(const Item& car);
// Of all these, in credits.
Currency InstantPurchasePrice(const Item& car);
// The car is the player's, in its first livery. None, and nothing happens, when his credits don't reach.
std::shared_ptr<Item> BuyInstantly(const Item& car);

} // namespace torvane
