#pragma once
#include "cards/items/Item.h"

namespace torvane {

// Of cars whose blueprints have come, the one that the car shop opens with: in the highest category, nearest to being
// unlocked. None for an empty list, and for one with something else in it.
std::shared_ptr<Item> ChooseCarToShow(const ItemList& cars);

} // namespace torvane
