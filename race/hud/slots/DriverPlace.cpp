/*
 * Shows a place as digits, or a word for a retired car, and animates a change. The ground and the
 * colour are set on each call of Show, while text, size and Jump wait for a new place. Jump
 * punches the digits and limits how often the sound plays.
 */
#include "race/hud/slots/DriverPlace.h"

#include "core/audio/SoundManager.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/ObjectMotion.h"
#include "race/model/RaceTicket.h"

namespace torvane {

COMPONENT(DriverPlace)

void DriverPlace::Show(int place, bool isFollowed, bool isHeard) {
    constexpr float kNumberSize = 118;
    constexpr float kWordSize = 74;
    const bool isReached = System<RaceTicket>().IsObjective(place);
    ground->SetActive(isReached);
    number->color = place == 0 ? retiredColor : isReached ? reachedColor : isFollowed ? followedColor : baseColor;
    const int before = std::exchange(m_shown, place);
    if (before == place) return;
    // Neither the first call, from -1, nor a step to or from 0 is a jump. From 5 to 3 is a gain.
    if (before > 0 && place > 0) Jump(place < before, isHeard);
    number->SetText(place == 0 ? System<Texts>().Get("RacingUI.Retired") : std::to_string(place));
    number->style.fontSize = place == 0 ? kWordSize : kNumberSize;
}

void DriverPlace::Jump(bool isGained, bool isHeard) {
    constexpr float kGained = 0.55f;
    constexpr float kLost = -0.3f;
    constexpr float kTime = 0.5f;
    // Two cars that fight for a place would sound all the time.
    constexpr double kSoundPause = 2;
    SceneObject& digits = number->Object();
    KillTweens(digits, Tween::Ending::Complete);
    const float blow = isGained ? kGained : kLost;
    PunchScale(digits, {blow, blow, 0}, kTime, 2);
    const double now = World::Current().clock.Time();
    // A sound at second 10 keeps the next back until 12; a change that isn't heard doesn't use up
    // the pause.
    if (!isHeard || now < m_nextSound) return;
    m_nextSound = now + kSoundPause;
    System<SoundManager>().PlaySound(isGained ? "PlaceGained" : "PlaceLost", 0.35f);
}

} // namespace torvane
