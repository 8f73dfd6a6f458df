/*
 * Holds just the COMPONENT entry; the class itself is complete in its header.
 */
#include "race/view/cameras/VersusFlashTrigger.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(VersusFlashTrigger)

} // namespace torvane
