#pragma once
#include "cards/items/Item.h"
#include "core/content/Currency.h"

namespace torvane {

// The next level of a card: what it costs and what comes of it.
struct CardUpgrade {
    explicit CardUpgrade(const Item& card);

    // There is a next level, and the copies for it are there.
    bool isPossible = false;
    Currency cost;
    int32_t experience = 0;

    enum class Outcome { Done, NotPossible, NotEnoughCash };
    // Pays, raises the player's card and gives him the experience, all of it or nothing.
    static Outcome Buy(const std::shared_ptr<Item>& card);
};

} // namespace torvane
