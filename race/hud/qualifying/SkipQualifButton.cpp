/*
 * Raises OnSkipQualificationPressed as soon as a pointer goes down on its rectangle, without
 * waiting for the release.
 */
#include "race/hud/qualifying/SkipQualifButton.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

COMPONENT(SkipQualifButton, "Rectangle")

bool SkipQualifButton::OnPointerDown(const PointerEvent&) {
    EventService::Raise(OnSkipQualificationPressed{});
    return true;
}

} // namespace torvane
