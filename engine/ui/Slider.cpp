/*
 * Keeps a number within its range and turns clicks and drags into it. Both go through SetAt to
 * Set, which raises `changed`; Show moves the fill and the handle afterwards, once a frame.
 */
#include "engine/ui/Slider.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(Slider, "Rectangle")

float Slider::Fitting(float wanted) const {
    // The inner max keeps the bounds in order, as std::clamp needs; a maximum below the minimum
    // yields the minimum.
    return std::clamp(hasWholeNumbers ? std::round(wanted) : wanted, minimum, std::max(minimum, maximum));
}

void Slider::Set(float newValue) {
    // Compares what would be stored: 2.4 on a whole slider that stands at 2 raises nothing.
    if (Fitting(newValue) == value) return;
    SetSilently(newValue);
    changed(value);
}

void Slider::SetSilently(float newValue) { value = Fitting(newValue); }

void Slider::SetRange(float newMinimum, float newMaximum) {
    minimum = newMinimum;
    maximum = newMaximum;
    Set(value);
}

void Slider::Show() {
    const float share = std::clamp(Share(), 0.0f, 1.0f);
    if (fill) fill->anchors.max.x = share;
    if (handle) handle->anchors.min.x = handle->anchors.max.x = share;
}

void Slider::SetAt(Vector2 pixel) {
    // The handle's parent is the way that it moves along, so it needs a Rectangle.
    const Rectangle& way = handle ? *handle->Object().Parent()->Get<Rectangle>() : *Object().Get<Rectangle>();
    const Rect& area = way.LocalRect();
    if (area.width <= 0) return;
    const float share = std::clamp((way.ToLocal(pixel).x - area.x) / area.width, 0.0f, 1.0f);
    Set(minimum + share * (maximum - minimum));
}

bool Slider::OnPointerClick(const PointerEvent& event) {
    if (isInteractable) SetAt(event.position);
    return isInteractable;
}

bool Slider::OnBeginDrag(const PointerEvent& event) {
    const Vector2 way = event.position - event.start;
    return isInteractable && std::abs(way.x) >= std::abs(way.y);
}

} // namespace torvane
