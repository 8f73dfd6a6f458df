/*
 * Hangs the object under one of two parents by the screen's orientation: at once at the start, and
 * with a glide of half a second when the orientation changes.
 */
#include "ui/common/orientation/LandscapeSeat.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "engine/ui/UserInterface.h"

namespace torvane {

COMPONENT(LandscapeSeat, "Rectangle")

void LandscapeSeat::OnCreated() {
    m_portraitSeat = Object().Parent();
    m_position = Object().Get<Rectangle>()->position;
    System<EventService>().AddListener(*this, &LandscapeSeat::HearOrientation);
}

void LandscapeSeat::OnStarted() { Sit(World::Current().screen.IsLandscape()); }

void LandscapeSeat::HearOrientation(const OnScreenOrientationChange& event) {
    constexpr float kSeconds = 0.5f;
    Rectangle& rectangle = *Object().Get<Rectangle>();
    const Vector2 from = rectangle.ScreenRect().Center();
    Sit(event.IsLandscape);
    System<UserInterface>().ArrangeAll();
    // Shifts the object back to where it was seen before the change of parent, so that the glide
    // starts there. Needs the new arrangement; at a scale of 2, 100 pixels become 50 units.
    rectangle.position += (from - rectangle.ScreenRect().Center()) / Canvas::UnitScale();
    KillTweens(rectangle);
    MoveTo(rectangle, m_position, kSeconds).SetEase(Ease::InOutQuad);
}

void LandscapeSeat::Sit(bool isLandscape) {
    SceneObject& seat = isLandscape ? *landscapeSeat : *m_portraitSeat;
    if (Object().Parent() != &seat) Object().SetParent(&seat, SceneObject::Keeping::LocalPose);
}

} // namespace torvane
