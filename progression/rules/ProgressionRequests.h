#pragma once
#include "core/kinds/EResourcesType.h"

namespace torvane {

// Raised by other screens, to open these.

// The level or the league was tapped: its track is to open.
struct OnTrackWanted {
    EResourcesType type{};
    // At the first reward that waits there, in place of the player's car.
    bool atReward = false;
};
struct OnRacePassWanted {};

} // namespace torvane
