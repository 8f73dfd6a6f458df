/*
 * Scales points from grid units to its rectangle, {1, 1} in a {2, 2} grid being the centre, and
 * paints one line.
 */
#include "engine/ui/LineRendererHUD.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Painter.h"

namespace torvane {

COMPONENT(LineRendererHUD, "Rectangle")

void LineRendererHUD::Draw(Painter& painter, const Rect& area) {
    m_line.clear();
    for (const Vector2 point : points) m_line.push_back(area.Low() + point * area.Size() / gridSize);
    painter.Line(m_line, thickness, color);
}

} // namespace torvane
