/*
 * Passes the screen id given by a layout's control on to the world's ScreenViewTracker.
 */
#include "analytics/ScreenView.h"

#include "analytics/ScreenViewTracker.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(ScreenView)

void ScreenView::Track(std::string screenID) { System<ScreenViewTracker>().Track(screenID); }

} // namespace torvane
