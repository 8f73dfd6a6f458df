#pragma once
#include "engine/ui/Rectangle.h"

namespace torvane {

// A tap on its middle would hit it: nothing lies over it, and it catches touches.
bool IsInReach(const Rectangle& control);

} // namespace torvane
