#pragma once
#include "cards/items/EndPosition.h"

namespace torvane {

// What a race earned the player: his cars' results together.
struct EndOfGameReward {
    EndOfGameReward() = default;
    explicit EndOfGameReward(std::vector<EndPosition> endPositions);

    // Each card once with its number, the most common rarity first. The cards keep that order.
    std::vector<std::pair<std::shared_ptr<Item>, int32_t>> GetSortedItems();

    ItemList Items;
    std::vector<EndPosition> EndPositions;
    int32_t TotalCash = 0;
    int32_t TotalXP = 0;
    int32_t TotalPoints = 0;
    float TotalTime = 0;
};

} // namespace torvane
