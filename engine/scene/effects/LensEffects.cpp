/*
 * Registers three camera components that carry no behaviour of their own.
 */
#include "engine/scene/effects/LensEffects.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(RainOnLens)
COMPONENT(LensJitter)
COMPONENT(FineLens)

} // namespace torvane
