/*
 * Paints a boost button from three remembered values: the charges left, whether the driver is
 * followed and whether a boost runs. The setters reach ShowColors only when one of these changes,
 * so repeated calls cost little. The flash is separate: a touch or a used boost raises its alpha,
 * and FadeFlash takes it back to 0.
 */
#include "race/hud/slots/BoostButton.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(BoostButton, "Rectangle")

namespace {

// Of the charges that are used up.
constexpr float kUsed = 0.25f;
// Of its light below a finger.
constexpr float kTouched = 0.5f;

} // namespace

void BoostButton::SetRemainingBoost(int count) {
    if (std::exchange(m_boostsLeft, count) != count) ShowColors();
}

void BoostButton::SetFollowed(bool value) {
    if (std::exchange(m_isFollowed, value) != value) ShowColors();
}

void BoostButton::SetFill(float amount) {
    const bool isRunning = amount > 0;
    // Its edge leans like the button's.
    if (isRunning) fill->Object().Get<Rectangle>()->anchors.max.x = amount;
    // The edge moves with each running amount, the rest only when a boost starts or ends.
    if (std::exchange(m_isRunning, isRunning) == isRunning) return;
    fill->Object().SetActive(isRunning);
    Object().Get<Button>()->staysBright = isRunning;
    ShowColors();
}

void BoostButton::ShowColors() {
    const bool isBright = m_isFollowed || m_isRunning;
    background->color = m_isRunning ? runningColor : m_isFollowed ? followedColor : idleColor;
    icon->color = isBright ? followedSignColor : idleSignColor;
    text->color = isBright ? followedSignColor : idleTextColor;
    for (size_t i = 0; i < charges.size(); ++i) {
        charges[i]->color = isBright ? followedSignColor : idleSignColor;
        // Comes after the colour, which overwrites alpha too. With three charges and two left,
        // only index 2 is dimmed to 0.25.
        if (static_cast<int>(i) >= m_boostsLeft) charges[i]->color.a = kUsed;
    }
}

void BoostButton::PlayAnim() { PunchScale(Object(), {0.06f, 0.06f, 0}, 0.5f, 2); }
void BoostButton::PlayUseBoostAnim() {
    PunchScale(icon->Object(), {0.5f, 0.5f, 0}, 0.4f, 2);
    flash->color.a = 1;
    FadeFlash();
}

// It lights up under the finger already.
void BoostButton::OnTouched(const PointerEvent&) {
    if (Object().Get<Button>()->isInteractable) flash->color.a = kTouched;
}

void BoostButton::FadeFlash() const {
    // A fade still under way would work on the same alpha as the new one.
    KillTweens(*flash);
    FadeTo(*flash, 0, 0.5f).SetEase(Ease::OutQuad);
}

} // namespace torvane
