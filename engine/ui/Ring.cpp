#include "engine/ui/Ring.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Painter.h"

#include <numbers>

namespace torvane {

COMPONENT(Ring, "Rectangle")

void Ring::Draw(Painter& painter, const Rect& area) {
    if (fillAmount <= 0) return;
    const float share = std::min(fillAmount, 1.0f);
    const float radius = (std::min(area.width, area.height) - thickness) / 2;
    const int steps = std::max(2, static_cast<int>(64 * share));
    m_points.clear();
    for (int i = 0; i <= steps; ++i) {
        const float angle = 2 * std::numbers::pi_v<float> * share * static_cast<float>(i) / static_cast<float>(steps);
        m_points.push_back(area.Center() + Vector2{std::sin(angle), std::cos(angle)} * radius);
    }
    painter.Line(m_points, thickness, color, false, endColor);
}

} // namespace torvane
