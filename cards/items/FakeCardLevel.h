#pragma once
#include "cards/items/Item.h"

namespace torvane {

// The level that tiles show and by which cards are compared: rarer cards count for more than their level says.
inline int32_t GetFakeLevel(const Item& card) {
    if (card.Rarity() == CardRarity::EPIC) return card.Level + 5;
    return card.Level + (card.Rarity() == CardRarity::RARE ? 2 : 0);
}

} // namespace torvane
