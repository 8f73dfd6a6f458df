#include "progression/screens/season/SeasonSum.h"

#include "core/audio/SoundManager.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(SeasonSum, "Rectangle")

namespace {

// Also beside a tablet, whose sums stand in the middle.
constexpr float kOutside = 2400;

} // namespace

void SeasonSum::Hide() { body->position.x = streak->position.x = -kOutside; }

Tween SeasonSum::SlideIn(float streakSeconds) {
    constexpr float kSeconds = 0.3f;
    System<SoundManager>().PlaySound("Transition_01", 0.05f);
    MoveTo(*streak, {kOutside, streak->position.y}, streakSeconds);
    return MoveTo(*body, {}, kSeconds).SetEase(Ease::OutCubic);
}

} // namespace torvane
