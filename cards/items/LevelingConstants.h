#pragma once
#include "cards/items/ItemLevelingService.h"
#include "engine/scene/Task.h"

namespace torvane {

// Reads what cards need to level up and to be bought: prices and numbers of blueprints, and how stats grow and are
// shown. What a document lacks keeps its earlier value.
Task<> LoadLevelingConstants();

} // namespace torvane
