/*
 * Declares FixedButton to the component system, with Rectangle named beside it.
 */
#include "engine/ui/FixedButton.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(FixedButton, "Rectangle")

} // namespace torvane
