#pragma once
#include "race/sim/Race.h"

namespace torvane {

// Each car on its place; a circuit without places leaves them where they are.
void PlaceOnGrid(Race& race);
// All cars on the start line, one inside of the other, for a lap without traffic.
void PlaceForQualifying(Race& race);

} // namespace torvane
