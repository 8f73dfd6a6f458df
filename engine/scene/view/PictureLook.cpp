/*
 * Registers PictureLook as a component; it holds nothing but values.
 */
#include "engine/scene/view/PictureLook.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(PictureLook)

} // namespace torvane
