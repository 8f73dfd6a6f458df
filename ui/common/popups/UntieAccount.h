#pragma once
#include "engine/scene/Task.h"

namespace torvane {

// Unties the account that the player has elsewhere from his team and starts the game anew; or tells him why it can't.
Task<> UntieAccount();

} // namespace torvane
