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
    for (float x = low.x - std::ceil(std::abs(lean) / step) * step; x < high.x + std::abs(lean); x += step) {
        m_points = {{x, low.y}, {x + width, low.y}, {x + width + lean, high.y}, {x + lean, high.y}};
        CutPolygon(m_points, [&](Vector2 p) { return p.x - low.x; }, m_cut);
        CutPolygon(m_cut, [&](Vector2 p) { return high.x - p.x; }, m_points);
        painter.Polygon(m_points, area, fill);
    }
}

} // namespace torvane
