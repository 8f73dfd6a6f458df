#pragma once
#include "engine/scene/Task.h"

namespace torvane {

// Puts the player on the board of the running season, with what others see of him there.
Task<> PostSeasonScore();

} // namespace torvane
