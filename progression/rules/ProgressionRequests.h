#pragma once
#include "core/kinds/EResourcesType.h"

namespace torvane {

// Raised by other screens, to open these.

// The level or the league was tapped: its track is to open.
struct OnTrackWanted {
    EResourcesType type{};
};
struct OnRacePassWanted {};

} // namespace torvane
