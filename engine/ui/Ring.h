#pragma once
#include "engine/ui/Graphic.h"

#include <optional>
#include <vector>

namespace torvane {

// A line around the largest circle in its rectangle, for gauges and loading signs.
class Ring : public Graphic {
public:
    float thickness = 16;
    // How much of it is there, clockwise from the top.
    float fillAmount = 1;
    // Where it ends, for a gradient.
    std::optional<Color> endColor;
    MEMBERS(thickness, fillAmount, color, endColor, catchesTouches)

    Ring() { catchesTouches = false; }
    void Draw(Painter& painter, const Rect& area) override;

private:
    std::vector<Vector2> m_points;
};

} // namespace torvane
