/*
 * Switches itself off when it is created, then registers two handlers with the event service.
 */
#include "race/view/NextEffect.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(NextEffect)

void NextEffect::OnCreated() {
    SetEnabled(false);
    EventService::Instance().AddListener(*this, &NextEffect::HearConfirmed);
    EventService::Instance().AddListener(*this, &NextEffect::HearFinished);
}

} // namespace torvane
