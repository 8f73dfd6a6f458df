/*
 * Sets the camera's angle when enabled and again at each orientation event.
 */
#include "ui/common/orientation/FieldOfViewChanger.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(FieldOfViewChanger)

void FieldOfViewChanger::OnEnabled() {
    Set(World::Current().screen.IsLandscape());
    System<EventService>().AddListener(*this, &FieldOfViewChanger::Hear);
}

void FieldOfViewChanger::Set(bool isLandscape) {
    // News can arrive while the component is inactive; OnEnabled catches up on it.
    if (IsActive()) Object().Get<VirtualCamera>()->fieldOfView = isLandscape ? landscape : portrait;
}

} // namespace torvane
