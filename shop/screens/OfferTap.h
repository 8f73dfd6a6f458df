#pragma once
#include "shop/purchases/OfferSales.h"

namespace torvane {

// What follows from a tap on an offer, on whatever screen it stands.
namespace OfferTap {

// What the player gets for money he sees first; the popup buys it then. All else he gets at once.
Task<OfferSales::Outcome> Tap(ShopItemData offer);
// Whoever lacks money is helped to it: the open popup gives way to what he needs.
bool CanPay(const ShopItemData& offer);
// Asks that too.
Task<OfferSales::Outcome> Buy(ShopItemData offer);

} // namespace OfferTap

} // namespace torvane
