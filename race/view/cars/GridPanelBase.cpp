/*
 * Registers a component that marks a place and has no behaviour of its own.
 */
#include "race/view/cars/GridPanelBase.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(GridPanelBase)

} // namespace torvane
