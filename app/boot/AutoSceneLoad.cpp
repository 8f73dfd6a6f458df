/*
 * Registers AutoSceneLoad as a component; its behaviour stands in the header.
 */
#include "app/boot/AutoSceneLoad.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(AutoSceneLoad)

} // namespace torvane
