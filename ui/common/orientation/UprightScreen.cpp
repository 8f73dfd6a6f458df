/*
 * Registers the component; what it does stands in its header.
 */
#include "ui/common/orientation/UprightScreen.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(UprightScreen)

} // namespace torvane
