/*
 * Registers the component, whose methods all stand in its header.
 */
#include "cards/screens/PI.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(PI, "Rectangle")

} // namespace torvane
