#pragma once
#include "core/content/TrackData.h"

namespace torvane {

// Whether a car that moved from one place on the ground to the other came into the volume. A long step doesn't jump
// over it.
bool EntersVolume(const PitVolume& volume, Vector2 from, Vector2 to);

} // namespace torvane
