#pragma once
#include "engine/ui/ScrollView.h"

namespace torvane::ScrollUtils {

// The normalised position at which the view shows the target in its middle; without `useCenter` their pivots meet. The
// lower left corner without a target.
Vector2 GetScrollToTarget(const Rectangle* target, const ScrollView& scroll, bool useCenter = true);
// The same for what takes up that place on the screen.
Vector2 GetScrollToPlace(const Rect& place, const ScrollView& scroll);

} // namespace torvane::ScrollUtils
