/*
 * On the player's arrival it takes the last race's earnings out of the scene controller, logs them
 * without paying them, and asks for a save unless the ticket is an event's.
 */
#include "race/entry/rules/RaceLeftovers.h"

#include "core/events/EventService.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "player/record/UserService.h"
#include "race/model/RaceTicket.h"
#include "race/model/SceneTransitionController.h"

namespace torvane {

COMPONENT(RaceLeftovers)

void RaceLeftovers::OnCreated() { System<EventService>().AddListener(*this, &RaceLeftovers::Handle); }

void RaceLeftovers::Handle(const OnPlayerArrived&) {
    // The exchange empties the earnings, so another arrival doesn't log them again.
    if (const auto cash = std::exchange(System<SceneTransitionController>().earnings, {})) {
        Log::Information(Format("New reward received : {0}", *cash));
    }
    // The event's own screen goes on with its race.
    if (!System<RaceTicket>().IsOfEvent()) System<UserService>().RequestSaveUser();
}

} // namespace torvane
