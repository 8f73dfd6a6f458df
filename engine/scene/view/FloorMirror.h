#pragma once
#include "engine/scene/view/ActiveList.h"

namespace torvane {

// A floor so polished that the models on its object's layer stand in it upside down. What lies at its object's height
// has to let them shine through.
class FloorMirror : public Listed<FloorMirror> {};

} // namespace torvane
