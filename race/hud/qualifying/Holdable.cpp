/*
 * Tells listeners its step when it is pressed and -1 when it is let go; it keeps no state between.
 */
#include "race/hud/qualifying/Holdable.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(Holdable, "Rectangle")

bool Holdable::OnPointerDown(const PointerEvent&) {
    EventService::Raise(OnStepChanged{step});
    return true;
}

void Holdable::OnPointerUp(const PointerEvent&) { EventService::Raise(OnStepChanged{-1}); }

} // namespace torvane
