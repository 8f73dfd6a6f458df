#pragma once
#include "race/sim/RaceEvents.h"

namespace torvane {

class RaceModel;

// The race in the game's log, for whoever tunes it: the tyres that the opponents plan, what happens to each car and
// what decides it, and how the player's drivers are rated for it.
void LogTirePlans(const RaceModel& model);
void LogRaceEvent(const RaceModel& model, const RaceEvent& event);
void LogRatings(const RaceModel& model);

} // namespace torvane
