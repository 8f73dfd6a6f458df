/*
 * Registers the mirror as a component; it adds nothing to Listed.
 */
#include "engine/scene/view/FloorMirror.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(FloorMirror)

} // namespace torvane
