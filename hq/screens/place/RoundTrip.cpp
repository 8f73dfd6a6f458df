/*
 * Sets its object's place on the track anew each frame from the clock, facing a point slightly
 * ahead.
 */
#include "hq/screens/place/RoundTrip.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"

namespace torvane {

COMPONENT(RoundTrip)

void RoundTrip::OnFrame() {
    constexpr float kAhead = 0.15f;
    // With lapTime 20 and start 0.25, second 50 gives 2.75 laps: three quarters round.
    const double laps = World::Current().clock.Time() / lapTime + start;
    const float place = static_cast<float>(laps - std::floor(laps)) * track->Length();
    const Vector3 here = track->At(place);
    Object().SetWorldPosition(here);
    Object().SetWorldRotation(Quaternion::LookAlong(track->At(place + kAhead) - here));
}

} // namespace torvane
