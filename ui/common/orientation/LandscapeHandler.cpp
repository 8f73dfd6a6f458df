/*
 * Gives the object one of two local rotations when a screen event arrives; before the first one it
 * leaves the rotation alone.
 */
#include "ui/common/orientation/LandscapeHandler.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(LandscapeHandler)

void LandscapeHandler::OnCreated() {
    System<EventService>().AddListener(*this, &LandscapeHandler::HearTopView);
    System<EventService>().AddListener(*this, &LandscapeHandler::HearOrientation);
}

// The event's own value isn't used: the screen itself is asked.
void LandscapeHandler::HearTopView(const OnTopView&) { SetOrientation(World::Current().screen.IsLandscape()); }

void LandscapeHandler::SetOrientation(bool isLandscape) {
    Object().SetLocalRotation(Quaternion::FromEuler(isLandscape ? landscapeRotation : portraitRotation));
}

} // namespace torvane
