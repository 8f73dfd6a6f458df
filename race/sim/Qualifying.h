#pragma once
#include "race/sim/Race.h"

namespace torvane {

// Begins the lap for the grid: all cars cross the line at once and at full speed, one inside of the other, without
// traffic.
void StartQualifying(Race& race);
// The softest ones, or those for the rain that falls.
void FitTiresOfWeather(Race& race);

} // namespace torvane
