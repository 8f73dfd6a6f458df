/*
 * Draws an arc as a line of short pieces, with as many steps as its size in pixels and its angle
 * ask for.
 */
#include "engine/ui/Ring.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Painter.h"

#include <numbers>

namespace torvane {

COMPONENT(Ring, "Rectangle")

void Ring::Draw(Painter& painter, const Rect& area) {
    if (fillAmount <= 0) return;
    const float share = std::min(fillAmount, 1.0f);
    // The line lies half on each side of the radius: 100 wide and 16 thick gives 42, and 42 + 8
    // reaches the edge.
    const float radius = (std::min(area.width, area.height) - thickness) / 2;
    const float end = 2 * std::numbers::pi_v<float> * share;
    const int steps = ArcSteps((radius + thickness) * painter.Pixels(), end);
    m_points.clear();
    for (int i = 0; i <= steps; ++i) {
        const float angle = end * static_cast<float>(i) / static_cast<float>(steps);
        m_points.push_back(area.Center() + Vector2{std::sin(angle), std::cos(angle)} * radius);
    }
    // Rounding keeps sine and cosine from meeting exactly after a full turn, and Line closes only
    // where both ends are the same point.
    if (share == 1) m_points.back() = m_points.front();
    painter.Line(m_points, thickness, color, endColor);
}

} // namespace torvane
