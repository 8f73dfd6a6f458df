/*
 * Registers the touch area, which catches touches but paints nothing.
 */
#include "engine/ui/TouchArea.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(TouchArea, "Rectangle")

} // namespace torvane
