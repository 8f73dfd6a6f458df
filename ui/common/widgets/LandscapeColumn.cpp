/*
 * Switches a column between its portrait anchors and a fixed width at its parent's lower right
 * corner, scaled to the screen's height.
 */
#include "ui/common/widgets/LandscapeColumn.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"

namespace torvane {

COMPONENT(LandscapeColumn, "Rectangle")

void LandscapeColumn::OnCreated() {
    // Read before SetOrientation, which overwrites the anchors in landscape.
    m_portraitAnchors = Object().Get<Rectangle>()->anchors;
    SetOrientation(World::Current().screen.IsLandscape());
    System<EventService>().AddListener(*this, &LandscapeColumn::HearOrientation);
}

void LandscapeColumn::SetOrientation(bool isLandscape) {
    Rectangle& column = *Object().Get<Rectangle>();
    const float height = World::Current().screen.Size().y / Canvas::UnitScale();
    // On a screen 1500 units high, a column of 2000 is scaled to 0.75; a shorter one isn't
    // enlarged.
    const float scale = isLandscape ? std::min(height / column.size.y, 1.0f) : 1;
    column.anchors = isLandscape ? Anchors{{1, 0}, {1, 0}} : m_portraitAnchors;
    column.size.x = isLandscape ? Canvas::kReference.x : 0;
    Object().SetLocalScale({scale, scale, 1});
}

} // namespace torvane
