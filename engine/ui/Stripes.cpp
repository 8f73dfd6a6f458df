/*
 * Fills a rectangle's outline with slanted bars, each cut to the outline before it is painted. The
 * point lists are members, so their memory serves again for the next bar and frame.
 */
#include "engine/ui/Stripes.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/CutPolygon.h"
#include "engine/ui/Painter.h"

namespace torvane {

COMPONENT(Stripes, "Rectangle")

void Stripes::Draw(Painter& painter, const Rect& area) {
    const float step = std::max(width + gap, 1.0f);
    const Vector2 low = area.Low();
    const Vector2 high = area.High();
    const Painter::Fill fill{.from = color, .to = rightColor.value_or(color), .isSideways = true};
    Object().Get<Rectangle>()->outline.Trace(area, painter.Pixels(), m_outline);
    // Starts whole steps to the left, so that leaning bars also fill the corners: a lean of 30
    // with steps of 28 starts 56 earlier.
    for (float x = low.x - std::ceil(std::abs(lean) / step) * step; x < high.x + std::abs(lean); x += step) {
        m_points = {{x, low.y}, {x + width, low.y}, {x + width + lean, high.y}, {x + lean, high.y}};
        for (size_t i = 0; i < m_outline.size(); ++i) {
            const Vector2 corner = m_outline[i];
            const Vector2 edge = m_outline[(i + 1) % m_outline.size()] - corner;
            // The inside lies to the left of each edge, as the outline runs anticlockwise.
            CutPolygon(m_points, [&](Vector2 p) { return Cross(edge, p - corner); }, m_cut);
            std::swap(m_points, m_cut);
        }
        painter.Polygon(m_points, area, fill);
    }
}

} // namespace torvane
