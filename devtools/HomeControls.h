#pragma once
#include "devtools/StaffControl.h"

namespace torvane {

// What can be tried at home: popups, shows and the player's account.
StaffControls GetHomeControls();

} // namespace torvane
