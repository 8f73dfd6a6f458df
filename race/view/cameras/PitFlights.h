#pragma once
#include "engine/scene/view/VirtualCamera.h"

namespace torvane {

// Where the camera flies while a car of the player is in the pits. It looks at that car already.

// The stop, from inside of the box: behind the car and its crew the lane, the road and the stand come into the picture.
void FlyThroughBox(VirtualCamera& shot, int car);
// From behind while it waits: its team mate's stop is seen beyond it.
void FlyBehindWaitingCar(VirtualCamera& shot, int car);
// From behind on the way out: the road that it comes back to is seen beyond it.
void FlyBehindLeavingCar(VirtualCamera& shot, int car);

} // namespace torvane
