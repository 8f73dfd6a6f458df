/*
 * Holds the parts of a map: zooming with two fingers, zones that take taps, labels that move apart
 * and the lines to their pins. Labels move in OnFrame and lines are laid in OnLateFrame, so a line
 * follows its label within the same frame. Overlaps and edges are measured in screen coordinates.
 */
#include "ui/common/widgets/MapController.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"

namespace torvane {

COMPONENT(MapController, "ScrollView")
COMPONENT(ZoneScript)
COMPONENT(CanvasTrigger, "Rectangle")
COMPONENT(ConnectingLine, "Rectangle")

void MapController::OnFrame() {
    const Input& input = World::Current().input;
    auto& scroll = *Object().Get<ScrollView>();
    const bool isPinched = input.Touches().size() == 2;
    scroll.isHorizontal = scroll.isVertical = !isPinched;
    if (!isPinched) return;
    SceneObject& map = scroll.content->Object();
    const float width = Object().Get<Rectangle>()->ScreenRect().width;
    // A pinch of 100 on a view 1000 wide adds 0.1, whatever the scale was.
    const float scale = std::clamp(map.LocalPose().scale.x + input.Pinch() / width, smallest, largest);
    map.SetLocalScale({scale, scale, 1});
}

bool ZoneScript::OnPointerClick(const PointerEvent&) {
    // True only when the tap has closed something.
    if (!inventory || !inventory->IsActive()) return false;
    inventory->SetActive(false);
    return true;
}

// Two labels leave each other by a unit a frame, the lower one downwards; a pin stays where it is.
void CanvasTrigger::OnFrame() {
    auto& own = *Object().Get<Rectangle>();
    const Rect place = own.ScreenRect();
    const auto meets = [&place](const Rect& other) {
        return place.x < other.High().x && other.x < place.High().x && place.y < other.High().y &&
               other.y < place.High().y;
    };
    if (ownPin && meets(ownPin->ScreenRect())) {
        // Heights of 40 and 20 give a jump of 45. At equal scale their centres are clear of each
        // other at 30, so one jump is enough.
        const float way = (ownPin->ActualSize().y + own.ActualSize().y) * 0.75f;
        own.position.y += ownPin->ScreenRect().Center().y >= place.Center().y ? -way : way;
        return;
    }
    for (const SceneObject* other : Object().Parent()->Children()) {
        if (other == &Object() || !other->Get<CanvasTrigger>()) continue;
        const Rect theirs = other->Get<Rectangle>()->ScreenRect();
        if (!meets(theirs)) continue;
        // At equal height the later sibling counts as the lower one; otherwise both would move the
        // same way and never part.
        const bool isLower = place.Center().y < theirs.Center().y ||
                             (place.Center().y == theirs.Center().y && Object().SiblingIndex() > other->SiblingIndex());
        own.position.y += isLower ? -1.0f : 1.0f;
    }
}

void ConnectingLine::OnLateFrame() {
    const Rect from = pin->ScreenRect();
    const Rect to = informationPanel->ScreenRect();
    const bool isAbove = to.Center().y > from.Center().y;
    // The line runs upwards from the lower of the two: a pin from 100 to 120 and a panel from 200
    // to 240 give 120 to 200.
    const float start = isAbove ? from.High().y : to.High().y;
    const float end = isAbove ? to.y : from.y;
    auto& line = *Object().Get<Rectangle>();
    const Rectangle& around = *Object().Parent()->Get<Rectangle>();
    line.pivot = Vector2{0.5f, 0};
    // When the two overlap, the end lies below the start and the line shrinks to nothing.
    line.size.y = std::max(0.0f, end - start) / Canvas::UnitScale();
    line.position = around.ToLocal({from.Center().x, start}) - around.LocalRect().Center();
}

} // namespace torvane
