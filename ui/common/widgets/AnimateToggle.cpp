/*
 * Shrinks a toggle to 85% under the finger. It grows back gradually when the finger slides off,
 * and at once on release or when disabled.
 */
#include "ui/common/widgets/AnimateToggle.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/ObjectMotion.h"

namespace torvane {

COMPONENT(AnimateToggle, "Toggle")

namespace {

constexpr float kPressSeconds = 0.15f;

} // namespace

void AnimateToggle::OnTouched(const PointerEvent&) {
    if (Object().Get<Toggle>()->CanBePressed()) ScaleTo(Object(), {0.85f, 0.85f, 1}, kPressSeconds);
}

void AnimateToggle::OnPointerExit(const PointerEvent&) {
    // A press still in motion would pull against the way back.
    KillTweens(Object());
    ScaleTo(Object(), {1, 1, 1}, kPressSeconds);
}

void AnimateToggle::Rise() {
    KillTweens(Object());
    Object().SetLocalScale({1, 1, 1});
}

} // namespace torvane
