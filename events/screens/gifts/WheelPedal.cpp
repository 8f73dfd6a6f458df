#include "events/screens/gifts/WheelPedal.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/ObjectMotion.h"

namespace torvane {

COMPONENT(WheelPedal, "Rectangle")

bool WheelPedal::OnPointerDown(const PointerEvent& event) {
    constexpr float kSeconds = 0.08f;
    if (m_touch) return true;
    m_touch = event.touch;
    KillTweens(Object());
    ScaleTo(Object(), {1, 0.9f, 1}, kSeconds);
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
    m_touch.reset();
    KillTweens(Object());
    ScaleTo(Object(), {1, 1, 1}, kSeconds).SetEase(Ease::OutBack);
    released();
}

} // namespace torvane
