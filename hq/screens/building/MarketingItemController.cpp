/*
 * Shows an amount to collect on a plate and lets the plate shrink and fly to a target. The end of
 * the flight switches the plate off, and OnDisabled puts it back in place for its next use.
 */
#include "hq/screens/building/MarketingItemController.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(MarketingItemController, "Rectangle")

void MarketingItemController::SetCollectible(int32_t amount) {
    // Negative amounts hide it as well.
    Object().SetActive(amount > 0);
    collectAmount->SetText("+" + LocalizationHelpers::GetNumberFormated(int64_t{amount}));
}

void MarketingItemController::Fly(const Rectangle& target, float delay) {
    constexpr float kSeconds = 0.5f;
    auto& own = *Object().Get<Rectangle>();
    MoveTo(own, own.ToLocal(target.ScreenRect().Center()), kSeconds).SetEase(Ease::InCubic).SetDelay(delay);
    ScaleTo(Object(), {0.2f, 0.2f, 1}, kSeconds).SetEase(Ease::InCubic).SetDelay(delay).OnComplete([this] {
        Object().SetActive(false);
    });
}

void MarketingItemController::OnDisabled() {
    // The tweens go first, as one still running could overwrite the position and scale restored
    // below.
    KillTweens(*Object().Get<Rectangle>());
    KillTweens(Object());
    Object().Get<Rectangle>()->position = {};
    Object().SetLocalScale({1, 1, 1});
}

} // namespace torvane
