#include "events/screens/gifts/WheelRewardView.h"

#include "core/content/Currency.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(WheelRewardView, "Rectangle")

namespace {

std::string AmountOf(const CalendarReward& reward) {
    const auto currency = Currency::FindType(reward.CurrencyId);
    std::string number = Format("{0:N0}", std::max(1, reward.Amount));
    std::ranges::replace(number, ',', ' ');
    if (!currency || currency == Currency::Type::Tradetoken) return "×" + number;
    return Format("{0} <sprite name={1}>", number, Currency(0, *currency).TextIconId());
}

} // namespace

void WheelRewardView::Bind(const WheelEntryData& data) {
    KillTweens(prize->Object());
    prize->Object().SetLocalScale({1, 1, 1});
    KillTweens(Look());
    Look().alpha = m_restingOpacity = valueOpacity;
    ToggleHalo(false);
    Object().Get<GiftTile>()->Show(data.Reward);
    amount->SetText(AmountOf(data.Reward));
    halo->color = GiftTile::ColorOf(data.Reward);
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
    Fade(m_restingOpacity = kFaint);
}

void WheelRewardView::Fade(float alpha) {
    constexpr float kSeconds = 0.25f;
    KillTweens(Look());
    FadeTo(Look(), alpha, kSeconds);
}

} // namespace torvane
