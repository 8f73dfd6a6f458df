#pragma once
#include "cards/items/EndOfGameReward.h"

namespace torvane {

// What the tables of the player's league give for the places of his two cars, from 1 on; 0 where he has no second one.
// Staff looks at them this way: races themselves pay by category.
EndOfGameReward GenerateRewards(int positionCar1, int positionCar2);

} // namespace torvane
