#pragma once
#include "engine/ui/Graphic.h"

#include <vector>

namespace torvane {

// A thick line through points of a grid that its rectangle is divided into.
class LineRendererHUD : public Graphic {
public:
    // Columns and rows.
    Vector2 gridSize{1, 1};
    float thickness = 10;
    std::vector<Vector2> points;
    MEMBERS(gridSize, thickness, points, color, catchesTouches)

    LineRendererHUD() { catchesTouches = false; }
    void Draw(Painter& painter, const Rect& area) override;

private:
    std::vector<Vector2> m_line;
};

} // namespace torvane
