#pragma once
#include "player/time/TimedEvent.h"

namespace torvane {

// Offers to end a construction now.
void OpenFastTrack(const TimedEvent& construction);

} // namespace torvane
