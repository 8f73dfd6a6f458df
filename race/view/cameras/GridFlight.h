#pragma once
#include "engine/scene/view/VirtualCamera.h"

namespace torvane {

// Round the car that the camera looks at while the start's lights come on: 0 is in front of it, 1 behind it.
void FlyRoundGridCar(VirtualCamera& shot, int car, float way);

} // namespace torvane
