/*
 * Checks the screen each frame and swaps position and anchors between the place noted at creation
 * and the landscape one.
 */
#include "ui/common/orientation/LandscapePlace.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"

namespace torvane {

COMPONENT(LandscapePlace, "Rectangle")

void LandscapePlace::OnCreated() {
    const Rectangle& place = *Object().Get<Rectangle>();
    m_portraitPosition = place.position;
    m_portraitAnchors = place.anchors;
}

void LandscapePlace::Follow() {
    const Screen& screen = World::Current().screen;
    const float height = screen.Size().y / Canvas::UnitScale();
    const bool isMoved = screen.IsLandscape() && height > lowestScreen && height <= highestScreen;
    // Writes only upon a change, so what others do to the rectangle in between isn't overwritten
    // in each frame.
    if (std::exchange(m_isMoved, isMoved) == isMoved) return;
    Rectangle& place = *Object().Get<Rectangle>();
    place.position = isMoved ? landscapePosition : m_portraitPosition;
    place.anchors = isMoved && hangsFromTop ? Anchors{{0, 1}, {1, 1}} : m_portraitAnchors;
}

} // namespace torvane
