#pragma once
#include "engine/ui/Graphic.h"

#include <optional>
#include <vector>

namespace torvane {

// Slanted bars side by side, as far as the shape of the rectangle reaches.
class Stripes : public Graphic {
public:
    float width = 14;
    float gap = 14;
    // How far they lean to the right over their height.
    float lean = 20;
    // At the right edge, for a gradient.
    std::optional<Color> rightColor;
    MEMBERS(width, gap, lean, color, rightColor, catchesTouches)

    Stripes() { catchesTouches = false; }
    void Draw(Painter& painter, const Rect& area) override;

private:
    std::vector<Vector2> m_outline;
    std::vector<Vector2> m_points;
    std::vector<Vector2> m_cut;
};

} // namespace torvane
