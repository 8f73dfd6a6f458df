/*
 * Shows a change of points as a running number and as a bar of two images. `before` ends at the
 * lower of the old and new shares, and `fill` grows from there to the higher one. A loss moves the
 * same way and differs only in its colours.
 */
#include "race/entry/screens/ProgressBlock.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/Tween.h"

namespace torvane {

COMPONENT(ProgressBlock)

void ProgressBlock::Show(const std::string& name, int change, const std::string& sprite, const Step& step) {
    constexpr float kSeconds = 1;
    title->SetText(name);
    gain->TargetValue = change;
    gain->ExtraString = " <sprite name=" + sprite + ">";
    gain->StartRoutine(gain->StartNumberIncreaseAnim(change > 0));
    // From 100 to 300, a value of 150 gives 0.25. Values outside are held to 0 or 1, and a step
    // without length counts as full, which also avoids dividing by zero.
    const auto share = [&step](int value) {
        const int length = step.end - step.begin;
        return length <= 0
                   ? 1
                   : std::clamp(static_cast<float>(value - step.begin) / static_cast<float>(length), 0.0f, 1.0f);
    };
    // The old value is the present one less the change: at 150 after a loss of 50 it was 200, so
    // the bar runs from 0.25 to 0.5.
    const auto [lower, higher] = std::minmax({share(step.value - change), share(step.value)});
    before->fillAmount = lower;
    if (change < 0) {
        gain->numberToIncrease->color = lossColor;
        fill->color = lossColor.WithAlpha(0.56f);
        before->color = keptColor;
    }
    fill->fillAmount = lower;
    TweenTo<float>(
        *fill, [this] { return fill->fillAmount; }, [this](float amount) { fill->fillAmount = amount; }, higher,
        kSeconds);
}

} // namespace torvane
