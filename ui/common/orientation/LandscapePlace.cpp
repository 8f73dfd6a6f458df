#include "ui/common/orientation/LandscapePlace.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(LandscapePlace, "Rectangle")

void LandscapePlace::OnCreated() {
    const Rectangle& place = *Object().Get<Rectangle>();
    m_portraitPosition = place.position;
    m_portraitAnchors = place.anchors;
    SetOrientation(World::Current().screen.IsLandscape());
    System<EventService>().AddListener(*this, &LandscapePlace::HearOrientation);
}

void LandscapePlace::SetOrientation(bool isLandscape) {
    Rectangle& place = *Object().Get<Rectangle>();
    place.position = isLandscape ? landscapePosition : m_portraitPosition;
    place.anchors = isLandscape && hangsFromTop ? Anchors{{0, 1}, {1, 1}} : m_portraitAnchors;
}

} // namespace torvane
