/*
 * Hands Light to the COMPONENT macro; its data stands in the header.
 */
#include "engine/scene/view/Light.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(Light)

} // namespace torvane
