#pragma once
#include "race/sim/Race.h"

namespace torvane {

// Begins the lap for the grid: all cars cross the line at once and at full speed, one inside of the other, without
// traffic.
void StartQualifying(Race& race);

} // namespace torvane
