/*
 * Counts a label from ActualValue to TargetValue, one step a frame, until the duration is over.
 */
#include "ui/common/widgets/NumberIncreaseAnimation.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"

namespace torvane {

COMPONENT(NumberIncreaseAnimation)

Routine NumberIncreaseAnimation::StartNumberIncreaseAnim(bool showPlus, std::optional<Color> color) {
    float elapsed = 0;
    while (elapsed < duration) {
        elapsed += World::Current().clock.FrameTime();
        // The cap makes the last step land exactly on the target, however long that frame was.
        const double share = std::min(elapsed / duration, 1.0f);
        // ActualValue stays as it is, so whoever starts the next count has to set it.
        const double shown = ActualValue + share * (static_cast<double>(TargetValue) - ActualValue);
        std::string text = (showPlus ? "+" : "") + LocalizationHelpers::GetNumberFormated(static_cast<int64_t>(shown));
        if (color) text = "<color=#" + color->ToHex() + ">" + text + "</color>";
        numberToIncrease->SetText(text + ExtraString);
        co_await NextFrame();
    }
}

} // namespace torvane
