#pragma once
#include "engine/scene/SceneObject.h"

namespace torvane {

// The point above a car at which its label holds on to it.
class GridPanelBase : public Component {};

} // namespace torvane
