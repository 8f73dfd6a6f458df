/*
 * Shows a prize above the wheel and animates it as the choice moves and ends. The scale of `prize`
 * and the opacity of the whole view run as separate tweens, so one can be replaced without
 * stopping the other.
 */
#include "events/screens/gifts/WheelRewardView.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(WheelRewardView, "Rectangle")

void WheelRewardView::Bind(const Reward& reward) {
    // The breathing of ActiveAnimStay never ends by itself, so it must be stopped before the size
    // is reset.
    KillTweens(prize->Object());
    prize->Object().SetLocalScale({1, 1, 1});
    KillTweens(Look());
    Look().alpha = m_restingOpacity = valueOpacity;
    ToggleHalo(false);
    gift->Show(reward);
    halo->color = GiftTile::ColorOf(reward);
}

void WheelRewardView::ToggleHighlight(bool isOn) {
    constexpr float kSeconds = 0.25f;
    KillTweens(prize->Object());
    const float scale = isOn ? valueScale : 1;
    ScaleTo(prize->Object(), {scale, scale, 1}, kSeconds).SetEase(Ease::InOutQuad);
    Fade(isOn ? 1 : m_restingOpacity);
}

void WheelRewardView::ActiveAnimStay() {
    constexpr float kSeconds = 0.75f;
    KillTweens(prize->Object());
    prize->Object().SetLocalScale({valueScale, valueScale, 1});
    // Repeats without end, until Bind or ToggleHighlight stops it.
    ScaleTo(prize->Object(), {1, 1, 1}, kSeconds).SetEase(Ease::InOutQuad).SetLoops(-1, Tween::Repeat::ThereAndBack);
}

void WheelRewardView::ToggleHalo(bool isOn) {
    constexpr float kSeconds = 0.3f;
    halo->Object().SetActive(isOn);
    if (!isOn) return;
    halo->Object().SetLocalScale({0.3f, 0.3f, 1});
    ScaleTo(halo->Object(), {1, 1, 1}, kSeconds).SetEase(Ease::OutCubic);
}

void WheelRewardView::Recede() {
    constexpr float kFaint = 0.4f;
    // The faint value also becomes the resting one, so a later ToggleHighlight(false) returns to
    // 0.4 and not to valueOpacity.
    Fade(m_restingOpacity = kFaint);
}

void WheelRewardView::Fade(float alpha) {
    constexpr float kSeconds = 0.25f;
    KillTweens(Look());
    FadeTo(Look(), alpha, kSeconds);
}

} // namespace torvane
