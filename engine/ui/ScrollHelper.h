#pragma once
#include "engine/scene/Routine.h"
#include "engine/ui/ScrollView.h"

namespace torvane::ScrollHelper {

// Scrolls until the objective is near the middle of the screen, or the list at its end. While one list scrolls so,
// others are left alone.
Routine ScrollTo(Ref<ScrollView> scroll, Ref<Rectangle> objective);

} // namespace torvane::ScrollHelper
