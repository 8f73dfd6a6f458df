/*
 * Starts disabled, then lets the confirmed event's status switch the effect and the finished event
 * end it.
 */
#include "race/view/cameras/NextEffect.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(NextEffect)

void NextEffect::OnCreated() {
    SetEnabled(false);
    System<EventService>().AddListener(*this, &NextEffect::HearConfirmed);
    System<EventService>().AddListener(*this, &NextEffect::HearFinished);
}

} // namespace torvane
