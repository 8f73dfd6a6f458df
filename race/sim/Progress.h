#pragma once
#include "race/sim/Race.h"

namespace torvane {

// Follows every car along the track: laps, ranking, gaps and the end of its race.

// Where the cars stand, for a new run of `lapNb` laps.
void InitPositions(Race& race, int lapNb);
void GetNextPosition(Race& race);
// A car that stands and goes no further.
void RetireCar(Race& race, int car, RetirementType type);
// Ends the race of every car that is still on its way, with times that its place makes likely.
void FinishRace(Race& race);

// -1 for a car without a place.
int GetPositionByIndex(const Race& race, int car);

} // namespace torvane
