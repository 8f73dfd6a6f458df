/*
 * Turns pointer events into calls of the bound actions and added listeners, and eases a press
 * between 0 and 1 that shrinks the object. Pressing down and up just sets flags; OnFrame moves
 * m_press after them, and ShowPress turns it into scale.
 */
#include "engine/ui/Button.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/UserInterface.h"

namespace torvane {

COMPONENT(Button, "Rectangle")

void Button::Click() {
    if (!isInteractable) return;
    // Runs over a copy, so an action may change `click` meanwhile.
    for (const Action& action : std::vector<Action>(click)) action();
    m_clicked();
}

bool Button::OnPointerDown(const PointerEvent&) {
    m_isPressed = isInteractable;
    m_wasGrey = !isInteractable;
    return true;
}

void Button::OnPointerUp(const PointerEvent&) { m_isPressed = false; }

bool Button::OnPointerClick(const PointerEvent&) {
    // Swallows the click of a press that began while the button was grey, even if it is
    // interactable by now.
    if (std::exchange(m_wasGrey, false)) return true;
    if (isInteractable) System<UserInterface>().pressed(Object());
    Click();
    return true;
}

// It gives way under the finger and springs back.
void Button::OnFrame() {
    const float target = m_isPressed ? 1.0f : 0.0f;
    if (m_press == target) return;
    const float seconds = System<Theme>().GetNumber("pressSeconds");
    const float step = World::Current().clock.UnscaledFrameTime() / seconds;
    ShowPress(std::abs(target - m_press) <= step ? target : m_press + (target > m_press ? step : -step));
}

void Button::ShowPress(float press) {
    if (m_press == press) return;
    const float depth = System<Theme>().GetNumber("pressDepth");
    // The scale changes by a ratio, which keeps a scale set elsewhere: at a depth of 0.1 a full
    // press multiplies by 0.9, and its release by 1 / 0.9.
    const float change = (1 - depth * press) / (1 - depth * m_press);
    m_press = press;
    const Vector3 scale = Object().LocalPose().scale;
    Object().SetLocalScale({scale.x * change, scale.y * change, scale.z});
}

void Button::OnDisabled() {
    m_isPressed = false;
    ShowPress(0);
}

} // namespace torvane
