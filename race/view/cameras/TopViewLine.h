#pragma once
#include "engine/scene/view/Model.h"
#include "race/sim/RacingTrackService.h"

namespace torvane {

// A ribbon along so many steps of a track's line, for the view from above.
Mesh MakeTopViewLine(const SamplingLine& line, int firstPoint, int steps, float halfWidth, float height);
Mesh MakeTopViewPitLane(const RacingTrackService& track, float halfWidth, float height);

} // namespace torvane
