#pragma once
#include "cards/items/Item.h"

namespace torvane {

// How one of the player's drivers finished a race.
struct RacePosition {
    std::shared_ptr<Item> driver;
    // 1 is the winner's.
    int32_t position = 0;
    int32_t points = 0;
    float time = 0;
};

} // namespace torvane
