#pragma once
#include "player/time/TimedEvent.h"

#include <functional>

namespace torvane {

// Offers to end a construction now. `finished` is called when it ends meanwhile, by the player or by itself.
void OpenFastTrack(const TimedEvent& construction, std::function<void()> finished = nullptr);

} // namespace torvane
