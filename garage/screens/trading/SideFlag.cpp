/*
 * Slides a rectangle between two marked places, returning the tween so that a caller can follow
 * it.
 */
#include "garage/screens/trading/SideFlag.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(SideFlag)

Tween SideFlag::Show(bool value) {
    // A slide still running would pull at the same position as the new one.
    StopAnim();
    Rectangle& place = *Object().Get<Rectangle>();
    return value ? MoveTo(place, shownPos->position, showDuration).SetEase(showEasing)
                 : MoveTo(place, hiddenPos->position, hideDuration).SetEase(hideEasing);
}

void SideFlag::StopAnim() { KillTweens(*Object().Get<Rectangle>()); }

// Jumps to the hidden place without a slide, so the next showing starts from there.
void SideFlag::OnDisabled() {
    StopAnim();
    Object().Get<Rectangle>()->position = hiddenPos->position;
}

} // namespace torvane
