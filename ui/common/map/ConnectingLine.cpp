/*
 * Stretches a line each late frame over the gap between a pin and its panel, upward from the top
 * of the lower one to the bottom of the upper one.
 */
#include "ui/common/map/ConnectingLine.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"

namespace torvane {

COMPONENT(ConnectingLine, "Rectangle")

void ConnectingLine::OnLateFrame() {
    const Rect from = pin->ScreenRect();
    const Rect to = informationPanel->ScreenRect();
    const bool isAbove = to.Center().y > from.Center().y;
    const float start = isAbove ? from.High().y : to.High().y;
    const float end = isAbove ? to.y : from.y;
    auto& line = *Object().Get<Rectangle>();
    const Rectangle& around = *Object().Parent()->Get<Rectangle>();
    line.pivot = Vector2{0.5f, 0};
    // When the two overlap, end is below start and the line has no length.
    line.size.y = std::max(0.0f, end - start) / Canvas::UnitScale();
    line.position = around.ToLocal({from.Center().x, start}) - around.LocalRect().Center();
}

} // namespace torvane
