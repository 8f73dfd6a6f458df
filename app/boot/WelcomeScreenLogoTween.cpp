/*
 * Makes the logo transparent, waits, then fades it in within 0.1 seconds while it begins to grow.
 */
#include "app/boot/WelcomeScreenLogoTween.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(WelcomeScreenLogoTween)

void WelcomeScreenLogoTween::OnStarted() {
    auto& logo = *Object().Get<Graphic>();
    logo.color.a = 0;
    // Growth starts from the scale set in the scene: 2 becomes 2.08 at a ratio of 1.04.
    const Vector3 scale = Object().LocalPose().scale;
    Sequence(logo)
        .Wait(timeBeforeAppearance)
        .Append(FadeTo(logo, 1, 0.1f))
        .Join(ScaleTo(Object(), {scale.x * growingRatio, scale.y * growingRatio, scale.z}, growingTime));
}

} // namespace torvane
