/*
 * Shows a driver's pace on a row of buttons and a bar of segments. SetSelectedMode paints both
 * when the pace, the boost or the lock changes, and leaves the number of lit segments in m_lit.
 * OnFrame uses that number to rewrite the segments' alpha, and also enlarges the row under a
 * finger.
 */
#include "race/hud/slots/DriveModeButton.h"

#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(DriveModeButton, "Rectangle")

Color DriveModeButton::ColorOf(DriverState mode, bool isBoosting) const {
    if (isBoosting) return boostColor;
    if (mode == DriverState::NEUTRAL) return neutralColor;
    return mode < DriverState::NEUTRAL ? goodColor : badColor;
}

void DriveModeButton::SetSelectedMode(DriverState mode, bool isBoosting, bool isForced) {
    const auto selected = static_cast<int>(mode);
    // Repeated calls must stop here, or each would restart the tween out of white and the punch.
    if (m_selected == selected && m_isBoosting == isBoosting && m_isForced == isForced) return;
    m_isForced = isForced;
    m_selected = selected;
    m_isBoosting = isBoosting;
    const Color color = ColorOf(mode, isBoosting);
    for (size_t i = 0; i < buttons.size(); ++i) {
        // The mode's number is the index of its button, so the buttons must stand in the order of
        // the enum.
        const bool isChosen = static_cast<int>(i) == selected;
        // The last choice may still be fading to its colour and would overwrite the idle one.
        KillTweens(*buttons[i]);
        buttons[i]->color = idleColor;
        if (isChosen) LightUp(i, color);
        icons[i]->color = isChosen ? chosenIconColor : idleIconColor;
        buttons[i]->Object().Get<Button>()->staysBright = isChosen && isForced;
    }
    m_lit = mode < DriverState::NEUTRAL ? 1 : mode == DriverState::NEUTRAL ? 2 : 3;
    for (size_t i = 0; i < segments.size(); ++i) segments[i]->color = i < m_lit ? color : offColor;
}

void DriveModeButton::LightUp(size_t button, Color color) const {
    buttons[button]->color = {1, 1, 1, 1};
    ColorTo(*buttons[button], color, 0.25f);
    SceneObject& sign = icons[button]->Object();
    KillTweens(sign, Tween::Ending::Complete);
    PunchScale(sign, {0.4f, 0.4f, 0}, 0.3f, 2);
}

// They grow around a finger that looks for the right one, so that it stays where it is.
void DriveModeButton::Magnify() const {
    constexpr float kLarger = 1.2f;
    // The first race's lessons light them up where they are.
    if (System<PlayerStatus>().tutorialState < TutorialState::WELCOME_PACK_DRIVERS) return;
    const auto& touches = World::Current().input.Touches();
    Rectangle& area = *Object().Get<Rectangle>();
    if (touches.empty()) {
        Object().SetLocalScale({1, 1, 1});
    } else if (touches[0].phase == Touch::Phase::Began && !m_isForced && area.Contains(touches[0].position)) {
        // The pivot is the finger's share of the size: 150 from the low edge of a width of 600
        // gives 0.25. Scaling leaves that point in place.
        const Vector2 place = area.ToLocal(touches[0].position) - area.LocalRect().Low();
        area.SetPivot({place.x / area.ActualSize().x, place.y / area.ActualSize().y});
        Object().SetLocalScale({kLarger, kLarger, 1});
    }
}

// Once a second, from what they are to clear and back.
void DriveModeButton::OnFrame() {
    Magnify();
    m_blink = m_isForced ? std::fmod(m_blink + World::Current().clock.FrameTime(), 1.0f) : 0;
    // A blink of 0 gives 1, 0.25 gives 0.5, 0.5 gives 0 and 0.75 gives 0.5 again. Unforced, the
    // blink is 0 and nothing is dimmed.
    const float alpha = std::abs(1 - 2 * m_blink);
    for (size_t i = 0; i < segments.size(); ++i) segments[i]->color.a = alpha * (i < m_lit ? 1 : offColor.a);
}

} // namespace torvane
