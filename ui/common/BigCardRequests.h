#pragma once
#include "cards/items/Item.h"

namespace torvane {

// What the big card wants of the building screen, which it can't see.

// To put this card to work; a car is for the garage. `slot` is the one that was tapped before, 0 for none; an empty one
// comes without a card. Some cards fit into two departments of their building.
struct OnEquipCardWanted {
    std::shared_ptr<Item> item;
    int32_t slot = 0;
    bool inSecondDepartment = false;
};
// To close before a level-up is celebrated.
struct OnBuildingCloseWanted {};

} // namespace torvane
