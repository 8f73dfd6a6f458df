/*
 * Sets the object to transparent and to its starting size, then runs two tweens in unscaled time,
 * one for opacity and one for scale.
 */
#include "engine/ui/Entrance.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(Entrance, "CanvasGroup")

void Entrance::OnEnabled() {
    const Theme& theme = System<Theme>();
    const float seconds = theme.GetNumber("openSeconds");
    const float size = theme.GetNumber("openScale");
    auto& group = *Object().Get<CanvasGroup>();
    // Set at once, so that the object stays hidden during the delay.
    group.alpha = 0;
    Object().SetLocalScale({size, size, 1});
    TweenTo<float>(
        *this, [&group] { return group.alpha; }, [&group](float alpha) { group.alpha = alpha; }, 1, seconds / 2)
        .SetDelay(delay)
        .SetUnscaled();
    Tween(*this, seconds,
          [this, size](float way) {
              // From 0.8, half the way gives 0.8 + 0.2 * 0.5 = 0.9; OutBack passes 1 for a while,
              // so the object briefly outgrows its size.
              const float now = size + (1 - size) * way;
              Object().SetLocalScale({now, now, 1});
          })
        .SetEase(Ease::OutBack)
        .SetDelay(delay)
        .SetUnscaled();
}

void Entrance::OnDisabled() { KillTweens(*this, Tween::Ending::Complete); }

} // namespace torvane
