#pragma once
#include "core/kinds/EResourcesType.h"

namespace torvane {

// XP or league points stand on the screen as the record has them, at once or after a run.
struct OnGaugeFilled {
    EResourcesType type{};
};
// The level or the league was tapped: its track is to open.
struct OnTrackWanted {
    EResourcesType type{};
};
// All popups of an arrival at the headquarters have been seen.
struct OnArrivalPopupsEnd {};

} // namespace torvane
