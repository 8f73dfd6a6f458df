/*
 * Moves a column to the lower right corner in landscape, at the reference width and shrunk to fit
 * the screen's height, and gives it back its portrait anchors, saved in OnCreated, otherwise.
 * Follow does this only when the screen's size has changed.
 */
#include "ui/common/orientation/LandscapeColumn.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"

namespace torvane {

COMPONENT(LandscapeColumn, "Rectangle")

namespace {

Vector2 ScreenInUnits() { return World::Current().screen.Size() / Canvas::UnitScale(); }

// Only shrinks: a column of 1250 on a screen 1000 units high gets 0.8, a lower one stays at 1.
float ScaleOf(float height) { return std::min(ScreenInUnits().y / height, 1.0f); }

} // namespace

float LandscapeColumn::ShareBeside(float height) {
    // If the scaled column covers 0.4 of the width, 0.6 is left.
    return 1 - Canvas::kReference.x * ScaleOf(height) / ScreenInUnits().x;
}

void LandscapeColumn::OnCreated() { m_portraitAnchors = Object().Get<Rectangle>()->anchors; }

void LandscapeColumn::Follow() {
    const Screen& screen = World::Current().screen;
    if (std::exchange(m_screen, screen.Size()) == screen.Size()) return;
    const bool isLandscape = screen.IsLandscape();
    Rectangle& column = *Object().Get<Rectangle>();
    const float scale = isLandscape ? ScaleOf(column.size.y) : 1;
    column.anchors = isLandscape ? Anchors{{1, 0}, {1, 0}} : m_portraitAnchors;
    column.size.x = isLandscape ? Canvas::kReference.x : 0;
    Object().SetLocalScale({scale, scale, 1});
    if (beside) beside->anchors.max.x = isLandscape ? ShareBeside(column.size.y) : 1;
}

} // namespace torvane
