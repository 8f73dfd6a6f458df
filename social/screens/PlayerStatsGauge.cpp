/*
 * Shows a score as a number and as a ring.
 */
#include "social/screens/PlayerStatsGauge.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(PlayerStatsGauge)

void PlayerStatsGauge::SetScore(float score) {
    constexpr float kScale = 0.05f;
    value->SetText(LocalizationHelpers::GetNumberFormated(score * kScale, "N1"));
    // Integer division rounds down to whole steps: with 50 increments, 73.9 becomes 73, then 36
    // steps, which fills 0.72 of the range.
    const int steps = incrementCount * static_cast<int>(score) / 100;
    fill->fillAmount = minFill + (maxFill - minFill) * static_cast<float>(steps) / static_cast<float>(incrementCount);
}

} // namespace torvane
