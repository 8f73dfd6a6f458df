#pragma once
#include "cards/items/Item.h"

namespace torvane {

// The player has seen all his new cards and is back where he was. With the cars that he doesn't own and whose
// blueprints were among them, each once, in the order in which he saw them.
struct OnPackOpeningClosed {
    ItemList blueprintCars;
};

} // namespace torvane
