/*
 * Turns touches into one press and one release, and shows them by squeezing and shading the
 * picture. m_touch holds the finger from OnPointerDown until Release clears it.
 */
#include "events/screens/gifts/WheelPedal.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(WheelPedal, "Image")

bool WheelPedal::OnPointerDown(const PointerEvent& event) {
    constexpr float kSeconds = 0.08f;
    constexpr float kHeight = 0.9f;
    constexpr Color kShade{0.8f, 0.8f, 0.8f, 1};
    // A second finger is taken but doesn't raise `pressed` again.
    if (m_touch) return true;
    m_touch = event.touch;
    Move(kHeight, kShade, kSeconds);
    pressed();
    return true;
}

void WheelPedal::OnPointerUp(const PointerEvent& event) {
    if (m_touch == event.touch) Release();
}

// The finger may go while nobody tells of it.
void WheelPedal::OnFocus(bool hasFocus) {
    if (!hasFocus && m_touch) Release();
}

void WheelPedal::Release() {
    constexpr float kSeconds = 0.15f;
    // Cleared before `released` is raised, so that the pedal is already free for its listeners.
    m_touch.reset();
    Move(1, {1, 1, 1, 1}, kSeconds).SetEase(Ease::OutBack);
    released();
}

Tween WheelPedal::Move(float height, Color color, float seconds) {
    Image& picture = *Object().Get<Image>();
    // The size and the colour move separately, and both must stop, or a quick release would
    // compete with the press.
    KillTweens(Object());
    KillTweens(picture);
    ColorTo(picture, color, seconds);
    return ScaleTo(Object(), {1, height, 1}, seconds);
}

} // namespace torvane
