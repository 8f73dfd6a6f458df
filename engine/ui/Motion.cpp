/*
 * Builds tweens for members of UI objects. Most go through MemberTo, which reads and writes the
 * member itself; ScrollTo goes through the scroll view's getter and setter instead, as its
 * position isn't a plain member here.
 */
#include "engine/ui/Motion.h"

namespace torvane {
namespace {

// From the member's value when the motion begins.
template <class Owner, class T>
Tween MemberTo(Owner& owner, T& member, T end, float seconds) {
    // Both lambdas hold a reference to the member, so they must not run once its owner is gone.
    return TweenTo<T>(owner, [&member] { return member; }, [&member](const T& value) { member = value; }, end, seconds);
}

} // namespace

Tween FadeTo(CanvasGroup& group, float alpha, float seconds) { return MemberTo(group, group.alpha, alpha, seconds); }
Tween FadeTo(Graphic& graphic, float alpha, float seconds) {
    // Writes the opacity alone. ColorTo writes it as well, so the two overwrite each other when
    // run together.
    return MemberTo(graphic, graphic.color.a, alpha, seconds);
}
Tween ColorTo(Graphic& graphic, Color color, float seconds) { return MemberTo(graphic, graphic.color, color, seconds); }
Tween MoveTo(Rectangle& rectangle, Vector2 position, float seconds) {
    return MemberTo(rectangle, rectangle.position, position, seconds);
}
Tween SizeTo(Rectangle& rectangle, Vector2 size, float seconds) {
    return MemberTo(rectangle, rectangle.size, size, seconds);
}

Tween FillTo(Image& image, float fillAmount, float seconds) {
    return MemberTo(image, image.fillAmount, fillAmount, seconds);
}
Tween ScrollTo(ScrollView& scroll, Vector2 position, float seconds) {
    return TweenTo<Vector2>(
        scroll, [&scroll] { return scroll.NormalizedPosition(); },
        [&scroll](const Vector2& now) { scroll.SetNormalizedPosition(now); }, position, seconds);
}

} // namespace torvane
