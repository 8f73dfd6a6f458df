#pragma once
#include "cards/items/RacePosition.h"

namespace torvane {

// What one of the player's cars won in a race.
struct EndPosition {
    ItemList Rewards;
    std::shared_ptr<Item> Driver;
    int32_t Position = 0;
    int32_t Points = 0;
    float Time = 0;
    int32_t CashReward = 0;
    int32_t XPReward = 0;
};

} // namespace torvane
