#include "progression/screens/season/SeasonSum.h"

#include "core/audio/SoundManager.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(SeasonSum, "Rectangle")

void SeasonSum::Hide() {
    // Also beside a tablet, whose sums stand in the middle.
    constexpr float kOutside = 2400;
    body->position.x = -kOutside;
}

Tween SeasonSum::SlideIn() {
    constexpr float kSeconds = 0.3f;
    System<SoundManager>().PlaySound("Transition_01", 0.05f);
    return MoveTo(*body, {}, kSeconds).SetEase(Ease::OutCubic);
}

} // namespace torvane
