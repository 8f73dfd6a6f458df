#include "app/boot/RaceStarter.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(RaceStarter)

} // namespace torvane
