#pragma once
#include "engine/ui/Label.h"

namespace torvane {

// Writes down for how many laps tyres last: the number, and its word below.
void ShowLaps(float laps, Label& number, Label& unit);

} // namespace torvane
