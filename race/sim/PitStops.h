#pragma once
#include "race/sim/Race.h"

#include <optional>

namespace torvane {

// Orders to the drivers. They take effect once these have reacted, in one of the next steps.
void SwitchDriveMode(Race& race, int car, DriverState mode);
void Push(Race& race, int car);
// Without a wait for the driver.
void ApplyDriveMode(Race& race, int car, DriverState mode);
void OnSwitchPitStop(Race& race, int car, bool value);
void OnSwitchedTire(Race& race, int car, TireType tire);

// Nobody comes in for a stop any more.
bool IsFinalLap(const Race& race, int car);

// Before the start.
void FitFirstTire(Race& race, int car, TireType tire);

// No orders, and empty pits.
void InitOrders(Race& race);
// Leads the cars that are in the pits through the volumes that their last step passed and along the way of their box.
void UpdateTrackerPitstop(Race& race);
// Where a car in the pits will stand: in its box, or just before it while its team-mate is served.
struct PitStand {
    float metresAhead = 0;
    // To the box itself, and how far that lies to the left of the lane.
    float metresToBox = 0;
    float aside = 0;
};
// None once it has been served.
std::optional<PitStand> FindPitStand(const Race& race, int car);
// One driver's waiting orders, his way into the pits, his stop and his way out.
void UpdateOrders(Race& race, int car, float delta);

} // namespace torvane
