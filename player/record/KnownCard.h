#pragma once
#include "cards/items/Item.h"

namespace torvane {

// The player's own card, or a new one from the catalogue. None, with an error in the log, for an unknown id.
std::shared_ptr<Item> FindKnownCard(int32_t id);

} // namespace torvane
