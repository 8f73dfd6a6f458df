#include "race/entry/rules/RaceLeftovers.h"

#include "core/events/EventService.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "player/record/UserService.h"
#include "race/model/SceneTransitionController.h"

namespace torvane {

COMPONENT(RaceLeftovers)

void RaceLeftovers::OnCreated() { System<EventService>().AddListener(*this, &RaceLeftovers::Handle); }

void RaceLeftovers::Handle(const OnPlayerArrived&) {
    SceneTransitionController& race = System<SceneTransitionController>();
    if (const auto reward = race.GetStoredReward()) {
        Log::Information(Format("New reward received : {0}", reward->TotalCash));
    }
    race.JustWonRace = false;
    // The event's own screen goes on with its race.
    if (race.ticket.mode != RaceMode::RacingEvent) System<UserService>().RequestSaveUser();
}

} // namespace torvane
