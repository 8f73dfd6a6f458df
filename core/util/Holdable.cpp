/*
 * Sends the object's step as an event when the pointer goes down and -1 when it is lifted. Nothing
 * is sent in between, so a listener has to remember the step until the -1 comes.
 */
#include "core/util/Holdable.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(Holdable, "Rectangle")

bool Holdable::OnPointerDown(const PointerEvent&) {
    EventService::Instance().TriggerEvent(OnStepChanged{m_step});
    return true;
}

void Holdable::OnPointerUp(const PointerEvent&) { EventService::Instance().TriggerEvent(OnStepChanged{-1}); }

} // namespace torvane
