/*
 * Scales the scroll view's content while exactly two fingers touch, and lets it scroll in both
 * directions otherwise.
 */
#include "ui/common/map/MapController.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"

namespace torvane {

COMPONENT(MapController, "ScrollView")

void MapController::OnFrame() {
    const Input& input = World::Current().input;
    auto& scroll = *Object().Get<ScrollView>();
    const bool isPinched = input.Touches().size() == 2;
    scroll.isHorizontal = scroll.isVertical = !isPinched;
    if (!isPinched) return;
    SceneObject& map = scroll.content->Object();
    const float width = Object().Get<Rectangle>()->ScreenRect().width;
    // Spreading the fingers by half the view's width adds 0.5 to the scale, whatever the screen's
    // resolution.
    const float scale = std::clamp(map.LocalPose().scale.x + input.Pinch() / width, smallest, largest);
    map.SetLocalScale({scale, scale, 1});
}

} // namespace torvane
