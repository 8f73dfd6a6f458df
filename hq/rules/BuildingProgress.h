#pragma once
#include "core/kinds/BuildingType.h"

namespace torvane {

// How far a building has been developed: by its open slots, and but for research by the cards that work there. 1 is
// all of it with cards of level 10, which isn't the end.
float GetBuildingProgress(BuildingType building);

} // namespace torvane
