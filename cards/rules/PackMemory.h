#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// New cards that are shown together.
struct NewCards {
    // One for each copy.
    std::vector<int32_t> itemIds;
    // The booster whose look the pack has that the player tears open. Empty for loose cards.
    std::string textureName;
    // Those that he didn't have before.
    std::vector<int32_t> newlyUnlockedCards;
    MEMBERS(itemIds, textureName, newlyUnlockedCards)
};

// What the player's document keeps of new cards.
struct PackMemory {
    // They are his, but he hasn't seen them yet.
    std::vector<NewCards> UnseenCards;
    MEMBERS(UnseenCards)
};

} // namespace torvane
