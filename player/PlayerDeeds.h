#pragma once
#include "cards/items/Item.h"

namespace torvane {

// Deeds of the player that nothing but the record of his career has to know apart. What changes for others stands in
// PlayerEvents.h.

// He has put a card into a slot, whatever has made way for it.
struct OnCardEquipped {
    std::shared_ptr<Item> item;
};
// Something was to cost less than nothing, and wasn't sold.
struct OnInvalidCost {};

} // namespace torvane
