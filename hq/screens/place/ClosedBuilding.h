#pragma once
#include "core/kinds/BuildingType.h"

namespace torvane {

// Answers a tap on a building that doesn't stand yet: with the way to end its construction, or with what opens it.
void TellWhatOpens(BuildingType building);

} // namespace torvane
