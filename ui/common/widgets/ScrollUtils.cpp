/*
 * Works out scroll positions without scrolling anything. Both functions measure on the screen how
 * far the target lies from the view, and PositionAfter turns that distance into a share of the
 * content that doesn't fit.
 */
#include "ui/common/widgets/ScrollUtils.h"

namespace torvane::ScrollUtils {
namespace {

Vector2 PointOf(const Rectangle& rectangle, bool useCenter) {
    const Rect place = rectangle.ScreenRect();
    const Vector2 pivot = useCenter ? Vector2{0.5f, 0.5f} : rectangle.PivotPoint();
    return {place.x + place.width * pivot.x, place.y + place.height * pivot.y};
}

// At which the view has moved that far over its content.
Vector2 PositionAfter(Vector2 way, const ScrollView& scroll) {
    // Content 1500 high in a view of 500 hides 1000, so a target 250 above the middle adds 0.25 to
    // the position.
    const Vector2 hidden = scroll.content->ScreenRect().Size() - scroll.Object().Get<Rectangle>()->ScreenRect().Size();
    const auto move = [&](float position, bool isFree, float distance, float room) {
        // Content that fits stays where it is.
        if (!isFree || room <= 0) return position;
        const float wanted = position + distance / room;
        // With bounds, a target near an end can't reach the middle: the position stops at 0 or 1.
        return scroll.bounds == ScrollView::Bounds::None ? wanted : std::clamp(wanted, 0.0f, 1.0f);
    };
    const Vector2 now = scroll.NormalizedPosition();
    // An axis that can't be scrolled keeps its present position.
    return {move(now.x, scroll.isHorizontal, way.x, hidden.x), move(now.y, scroll.isVertical, way.y, hidden.y)};
}

} // namespace

Vector2 GetScrollToTarget(const Rectangle* target, const ScrollView& scroll, bool useCenter) {
    if (!target) return {};
    return PositionAfter(PointOf(*target, useCenter) - PointOf(*scroll.Object().Get<Rectangle>(), useCenter), scroll);
}

Vector2 GetScrollToPlace(const Rect& place, const ScrollView& scroll) {
    return PositionAfter(place.Center() - scroll.Object().Get<Rectangle>()->ScreenRect().Center(), scroll);
}

} // namespace torvane::ScrollUtils
