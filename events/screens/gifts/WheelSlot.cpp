/*
 * Colours a plate by its prize and passes the choice on to the view above it, if there is one.
 * Bind sets the colour that Light uses, so it comes before SetInside. Entering lights the plate at
 * once and sets the view breathing after a while; leaving cancels that and fades the light.
 */
#include "events/screens/gifts/WheelSlot.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/Tween.h"
#include "events/rules/DailyPrizes.h"
#include "events/screens/gifts/WheelRewardView.h"

namespace torvane {

COMPONENT(WheelSlot, "ModelView")

namespace {

constexpr const char* kColor = "_Color";

} // namespace

void WheelSlot::Bind(const WheelEntryData& data, WheelRewardView* view) {
    m_view = view;
    // One that was won before may have gone from the game meanwhile.
    const std::optional<Reward> prize = RewardOf(data.Reward);
    // Without a known prize the plate takes the default colour, and its view is hidden below.
    m_color = prize ? GiftTile::ColorOf(*prize) : Color();
    ModelView& plate = *Object().Get<ModelView>();
    for (const char* part : {"Unlit Edge", "Glow Tint"}) {
        plate.OwnMaterial(plate.FindMaterial(part)).SetColor(kColor, m_color);
    }
    if (!view) return;
    view->Object().SetActive(prize.has_value());
    if (prize) view->Bind(*prize);
}

void WheelSlot::SetInside(bool isInside) {
    constexpr double kStay = 0.75;
    constexpr float kFadeSeconds = 0.25f;
    // The wheel calls this each frame while the player chooses. Without this return the fade and
    // the wait for "Stay" would start over each time and never finish.
    if (std::exchange(m_isInside, isInside) == isInside) return;
    if (m_view) m_view->ToggleHighlight(isInside);
    // A fade still running from the last exit would darken the plate again and switch its light
    // off.
    KillTweens(*this);
    if (isInside) {
        selectedState->Object().SetActive(true);
        Light(1);
        // The wait is longer than the 0.25 seconds in which the view grows, so the breathing
        // begins at full size.
        CallLater("Stay", kStay, [this] {
            if (m_view) m_view->ActiveAnimStay();
        });
        return;
    }
    CancelCalls("Stay");
    Tween(*this, kFadeSeconds, [this](float way) { Light(1 - way); }).OnComplete([this] {
        selectedState->Object().SetActive(false);
    });
}

// A glow in black adds nothing.
void WheelSlot::Light(float share) const {
    // Alpha stays as it is: at a share of 0.5, red 0.8 becomes 0.4.
    const Color light{m_color.r * share, m_color.g * share, m_color.b * share, m_color.a};
    selectedState->OwnMaterial(0).SetColor(kColor, light);
}

} // namespace torvane
