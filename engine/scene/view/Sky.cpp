/*
 * Registers Sky as a component; it holds nothing but values.
 */
#include "engine/scene/view/Sky.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(Sky)

} // namespace torvane
