/*
 * Registers the component, whose whole behaviour stands in its class.
 */
#include "core/util/FixRotation.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(FixRotation)

} // namespace torvane
