/*
 * Moves a content rectangle within a view by drags, flicks, the wheel or a position set from code.
 * Input shifts the content or leaves a speed; OnLateFrame lets that speed run out, pulls back what
 * is past an elastic end and tells `scrolled` if the content's corner has moved. Positions set
 * from code wait in m_wanted until Arrange, which knows the sizes.
 */
#include "engine/ui/ScrollView.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"

namespace torvane {

COMPONENT(ScrollView, "Rectangle", "Clip", "TouchArea")

namespace {

float& Axis(Vector2& vector, int axis) { return axis == 0 ? vector.x : vector.y; }
float Axis(const Vector2& vector, int axis) { return axis == 0 ? vector.x : vector.y; }

} // namespace

Vector2 ScrollView::Hidden() const { return Max(content->ActualSize() - Object().Get<Rectangle>()->ActualSize(), {}); }

// The content's lower left corner seen from the view's: 0 at the left or bottom end, minus the
// hidden length at the other.
Vector2 ScrollView::Corner() const {
    const Vector3 pivot = content->Object().LocalPose().position;
    return Vector2{pivot.x, pivot.y} + content->LocalRect().Low() - Object().Get<Rectangle>()->LocalRect().Low();
}

Vector2 ScrollView::NormalizedPosition() const {
    Vector2 position{0, 1};
    if (content) {
        const Vector2 hidden = Hidden();
        const Vector2 corner = Corner();
        for (int axis = 0; axis < 2; ++axis) {
            // With 1000 in a view of 400, 600 are hidden: a corner at -600 gives 1, the top, and a
            // corner at 0 gives 0.
            if (Axis(hidden, axis) > 0) Axis(position, axis) = -Axis(corner, axis) / Axis(hidden, axis);
        }
    }
    return {m_wanted[0].value_or(position.x), m_wanted[1].value_or(position.y)};
}

void ScrollView::SetNormalizedPosition(Vector2 position) {
    SetHorizontalPosition(position.x);
    SetVerticalPosition(position.y);
}

// Needs content. With 600 hidden, a corner at 30 gives -30, one at -650 gives 50, and between the
// ends the way is 0.
Vector2 ScrollView::WayBack() const {
    Vector2 way;
    const Vector2 hidden = Hidden();
    const Vector2 corner = Corner();
    for (int axis = 0; axis < 2; ++axis) {
        // Content that fits rests where its anchors have it.
        Axis(way, axis) = Axis(hidden, axis) > 0
                              ? std::clamp(Axis(corner, axis), -Axis(hidden, axis), 0.0f) - Axis(corner, axis)
                              : -Axis(content->position, axis);
    }
    return way;
}

void ScrollView::Arrange(Rectangle& own) {
    own.ArrangeByAnchors();
    if (!content) return;
    const Vector2 hidden = Hidden();
    const Vector2 corner = Corner();
    Vector2 way = bounds == Bounds::Hard ? WayBack() : Vector2{};
    for (int axis = 0; axis < 2; ++axis) {
        const std::optional<float> wanted = std::exchange(m_wanted[axis], std::nullopt);
        if (!wanted) continue;
        // A wish replaces the way back instead of adding to it. A wanted 0.25 of 600 puts the
        // corner at -150, so from -600 the way is 450.
        Axis(way, axis) =
            Axis(hidden, axis) > 0 ? -*wanted * Axis(hidden, axis) - Axis(corner, axis) : Axis(WayBack(), axis);
    }
    if (way == Vector2{}) return;
    content->position += way;
    const Vector3 pivot = content->Object().LocalPose().position;
    // Corner reads the pose and not the position, so both have to move together.
    content->Object().SetLocalPosition({pivot.x + way.x, pivot.y + way.y, pivot.z});
}

void ScrollView::OnLateFrame() {
    if (!content) return;
    const float seconds = World::Current().clock.UnscaledFrameTime();
    if (!m_isDragged) {
        Settle(seconds);
    } else if (seconds > 0) {
        // Blended, so that one uneven frame doesn't decide a flick, while a resting finger lets
        // the speed fade by 35% a frame.
        velocity = Lerp(velocity, std::exchange(m_dragged, {}) / seconds, 0.35f);
    }
    // Content that was filled anew may have moved, and still show the same end.
    const Vector2 corner = Corner();
    if (std::exchange(m_reported, corner) != corner) scrolled(NormalizedPosition());
}

void ScrollView::Settle(float seconds) {
    constexpr float kSlowing = 2;
    constexpr float kSpring = 14;
    constexpr float kSlowest = 4;
    const Vector2 back = bounds == Bounds::Elastic ? WayBack() : Vector2{};
    for (int axis = 0; axis < 2; ++axis) {
        float& speed = Axis(velocity, axis);
        float& place = Axis(content->position, axis);
        const bool isOutside = std::abs(Axis(back, axis)) > 0.5f;
        speed *= std::exp(-(isOutside ? kSpring : kSlowing) * seconds);
        if (!hasInertia || std::abs(speed) < kSlowest) speed = 0;
        place += speed * seconds;
        place += isOutside ? Axis(back, axis) * (1 - std::exp(-kSpring * seconds)) : Axis(back, axis);
    }
}

void ScrollView::OnDisabled() {
    velocity = {};
    // Left set, this would keep Settle from running once the list is enabled again.
    m_isDragged = false;
}

void ScrollView::OnTouched(const PointerEvent& event) {
    velocity = {};
    touched(event);
}

bool ScrollView::OnBeginDrag(const PointerEvent& event) {
    const Vector2 way = event.position - event.start;
    const bool isSideways = std::abs(way.x) > std::abs(way.y);
    if (!content || !(isSideways ? isHorizontal : isVertical)) return false;
    m_isDragged = true;
    dragBegan(event);
    return true;
}

void ScrollView::OnDrag(const PointerEvent& event) {
    if (!content) return;
    const Vector2 way = event.movement / Canvas::UnitScale();
    const Vector2 size = Object().Get<Rectangle>()->ActualSize();
    const Vector2 back = bounds == Bounds::Elastic ? WayBack() : Vector2{};
    for (int axis = 0; axis < 2; ++axis) {
        if (!(axis == 0 ? isHorizontal : isVertical)) continue;
        // The further it is pulled past its end, the less it gives way.
        const float pulled = std::min(1.0f, std::abs(Axis(back, axis)) / std::max(1.0f, Axis(size, axis)));
        // Pulled 100 past the end of a view 400 high, the content follows at 0.5 * 0.75 = 0.375 of
        // the finger. m_dragged takes the same step, so a flick starts at the content's speed and
        // not the finger's.
        const float step = Axis(way, axis) * (pulled > 0 ? 0.5f * (1 - pulled) : 1);
        Axis(content->position, axis) += step;
        Axis(m_dragged, axis) += step;
    }
}

void ScrollView::OnEndDrag(const PointerEvent& event) {
    m_isDragged = false;
    dragEnded(event);
}

bool ScrollView::OnWheel(const PointerEvent&, float notches) {
    constexpr float kSpeed = 900;
    if (!content) return false;
    // With inertia, Settle's slowing of 2 lets a speed of 900 carry the content roughly 450 units
    // a notch.
    if (isVertical) velocity.y -= notches * kSpeed;
    if (isHorizontal && !isVertical) velocity.x += notches * kSpeed;
    return isVertical || isHorizontal;
}

} // namespace torvane
