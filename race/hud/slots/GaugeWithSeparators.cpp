/*
 * Draws a value as a ring and a number, and animates both after a lock. SetValue stores the latest
 * value even while locked, and OnFrame fills the ring towards it once StartFillAnim is called.
 * LockValue cancels a running fill, so it has to come before StartFillAnim.
 */
#include "race/hud/slots/GaugeWithSeparators.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(GaugeWithSeparators, "Rectangle")

void GaugeWithSeparators::SetValue(float fillAmount, float displayValue) {
    m_fillAmount = std::clamp(fillAmount, 0.0f, 1.0f);
    m_displayValue = displayValue;
    if (!m_isLocked) Show(m_fillAmount, m_displayValue);
}

void GaugeWithSeparators::Show(float fillAmount, float displayValue) {
    ring->fillAmount = fillAmount;
    // Cut, not rounded: with a decimal, 12.38 becomes 123 and reads 12.3.
    const int written = static_cast<int>(displayValue * (decimals == 0 ? 1 : 10));
    if (std::exchange(m_written, written) == written) return;
    const Culture& culture = System<Texts>().GetCulture();
    valueText->SetText(decimals == 0 ? ToText(written) : ToText(static_cast<float>(written) / 10, "F1", culture));
}

void GaugeWithSeparators::LockValue(bool value) {
    m_isLocked = value;
    m_lockedAt = ring->fillAmount;
    m_filling = -1;
}

void GaugeWithSeparators::StartFillAnim() { m_filling = 0; }

void GaugeWithSeparators::SetColor(Color color) {
    ring->color = color;
    for (const auto& graphic : otherGraphicElements) graphic->color = color;
}

void GaugeWithSeparators::OnFrame() {
    const float delta = World::Current().clock.FrameTime();
    if (m_filling >= 0) {
        m_filling += delta;
        const float share = std::min(m_filling / animTime, 1.0f);
        // Locked at 0.2 with 0.9 as the goal and an animTime of 1, the ring stands still for 0.2
        // s, rises until 0.9 s and is unlocked at 1 s.
        const float filled = std::max(m_lockedAt, std::min(share, m_fillAmount));
        Show(filled, m_displayValue * filled / m_fillAmount);
        if (share == 1) LockValue(false);
    }
    // Twice a second, it comes out of nothing.
    m_alpha = IsLow() && !m_isLocked ? std::fmod(m_alpha + 2 * delta, 1.0f) : 1;
    // SetColor overwrites the ring's alpha too, so it is set again on each frame.
    ring->color.a = m_alpha;
}

} // namespace torvane
