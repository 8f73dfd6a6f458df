#pragma once
#include "player/time/TimedEvent.h"

#include <string>

namespace torvane {

// Offers to end research or recycling now, with the texts of that area.
void OpenJobFastTrack(const TimedEvent& job, const std::string& texts);

} // namespace torvane
