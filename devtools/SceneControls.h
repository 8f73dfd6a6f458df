#pragma once
#include "devtools/StaffControl.h"

namespace torvane {

// To each circuit's scene without a race, and back home.
StaffControls GetSceneControls();

} // namespace torvane
