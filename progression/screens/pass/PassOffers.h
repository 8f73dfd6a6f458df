#pragma once
#include "player/progress/RacePass.h"

namespace torvane {

// Opens the race pass for sale, for whoever doesn't have it.
void OfferRacePass();
// Who collects without the pass is told after every tenth step what it would have brought as well.
void RemindOfRacePass(const RacePassStep& collected);

} // namespace torvane
