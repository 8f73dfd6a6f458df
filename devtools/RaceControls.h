#pragma once
#include "devtools/StaffControl.h"

namespace torvane {

// What can be tried in a race: all that its screen may say, its views, its places and its rewards.
StaffControls GetRaceControls();

} // namespace torvane
