#pragma once
#include "race/sim/Race.h"

namespace torvane {

// Follows every car along the track: laps, ranking, gaps and the end of its race.

// The cars stand on the grid, for a new run of `lapNb` laps.
void InitPositions(Race& race, int lapNb);
void GetNextPosition(Race& race, float delta);
// A car that stands and goes no further.
void RetireCar(Race& race, int car, RetirementType type);
// Ends the race of every car that is still on its way, with times that its place makes likely.
void FinishRace(Race& race);

// The place of a car, 0 for the first; that of a retired one lies behind all others.
int GetPositionByIndex(const Race& race, int car);
// The same in another order of the cars.
int GetPositionByIndex(const Race& race, int car, const RaceOrder& order);

} // namespace torvane
