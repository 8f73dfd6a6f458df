/*
 * Registers a component that holds how a picture is to be drawn in the world.
 */
#include "engine/scene/effects/SpriteView.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(SpriteView)

} // namespace torvane
