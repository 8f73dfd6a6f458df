/*
 * Scales its own object evenly in each late frame, so that the content's height and its offset fit
 * into it.
 */
#include "ui/common/widgets/ShrinkToHeight.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(ShrinkToHeight, "Rectangle")

void ShrinkToHeight::OnLateFrame() {
    const float room = Object().Get<Rectangle>()->ActualSize().y;
    const float needed = content->position.y + content->ActualSize().y;
    // Never above 1: with 1126 of room and 1400 needed it is 0.804.
    const float scale = needed > room ? room / needed : 1;
    Object().SetLocalScale({scale, scale, 1});
}

} // namespace torvane
