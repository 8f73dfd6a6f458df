#pragma once
#include "engine/scene/Pose.h"

namespace torvane {

// A car that fills a phone's picture before its corner is too long for it from the side. Tells how much wider than
// there a camera in that place must see. It is at least that share, from 0 to 1, of what the long side takes.
float SideLens(const Pose& car, Vector3 camera, float least = 0);
// That share on a way once around the car, with so many degrees left: none at both ends, all of it in between.
float ShareOnWayRound(float degreesLeft);

} // namespace torvane
