/*
 * Compares the screen's orientation in each frame with that of the frame before, and raises an
 * event when they differ.
 */
#include "analytics/DeviceService.h"

#include "core/events/EventService.h"
#include "core/events/ScreenEvents.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(DeviceService)

void DeviceService::OnFrame() {
    if (std::exchange(m_wasLandscape, IsLandscape()) == IsLandscape()) return;
    EventService::Raise(OnScreenOrientationChange{IsLandscape()});
}

} // namespace torvane
