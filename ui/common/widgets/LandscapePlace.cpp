/*
 * Swaps an object's position between the one it was laid out with and landscapePosition.
 */
#include "ui/common/widgets/LandscapePlace.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(LandscapePlace, "Rectangle")

void LandscapePlace::OnCreated() {
    // Has to come before SetOrientation: in a game started in landscape the portrait position
    // would be overwritten.
    m_portraitPosition = Object().Get<Rectangle>()->position;
    SetOrientation(World::Current().screen.IsLandscape());
    System<EventService>().AddListener(*this, &LandscapePlace::HearOrientation);
}

void LandscapePlace::SetOrientation(bool isLandscape) {
    Object().Get<Rectangle>()->position = isLandscape ? landscapePosition : m_portraitPosition;
}

} // namespace torvane
