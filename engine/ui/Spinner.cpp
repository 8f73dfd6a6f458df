/*
 * Registers the spinner; its turning is done in OnFrame.
 */
#include "engine/ui/Spinner.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(Spinner, "Rectangle")

} // namespace torvane
