#pragma once
#include "cards/items/Item.h"

namespace torvane {

// The player's cards, as the catalogue and the lists' orders ask for them.
class OwnedCards {
public:
    virtual ~OwnedCards() = default;
    // None for a card that he doesn't have.
    virtual std::shared_ptr<Item> GetItemById(int32_t id) const = 0;

    bool HasItem(int32_t id) const { return GetItemById(id) != nullptr; }
};

} // namespace torvane
