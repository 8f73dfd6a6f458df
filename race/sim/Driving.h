#pragma once
#include "race/sim/CollisionBox.h"
#include "race/sim/Race.h"

namespace torvane {

// The drivers of all cars: where they look, what they see around them, how they steer and when they lift.

// A place beside or before his car that a driver watches, and the car that he sees there; -1 for none.
struct WatchedArea {
    CollisionBox box;
    int car = -1;
};
// The first one is where his car stands.
std::array<WatchedArea, 6> GetWatchedAreas(const Race& race, int car);

// Ready for a new run: each driver's skill from his stats, with reaction times drawn, and where his car stands beside
// its line.
void InitDriving(Race& race);

void SetLookAheadOffset(Race& race);
void ComputeCollisions(Race& race);
void ComputeAI(Race& race, float delta);

} // namespace torvane
