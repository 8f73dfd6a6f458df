/*
 * Registers the component that switches its own object off when asked.
 */
#include "core/util/PlanShadows.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(PlanShadows)

} // namespace torvane
