#pragma once
#include "race/sim/Race.h"

namespace torvane {

// Orders to the drivers. They take effect once he has reacted, in one of the next steps.
void SwitchDriveMode(Race& race, int car, DriverState mode);
void Push(Race& race, int car);
// Without a wait for the driver.
void ApplyDriveMode(Race& race, int car, DriverState mode);
void OnSwitchPitStop(Race& race, int car, bool value);
void OnSwitchedTire(Race& race, int car, TireType tire);

// Before the start.
void FitFirstTire(Race& race, int car, TireType tire);

// No orders, and empty pits.
void InitOrders(Race& race);
// Leads the cars that are in the pits through the volumes that their last step passed and along the way of their box.
void UpdateTrackerPitstop(Race& race);
// One driver's waiting orders, his way into the pits, his stop and his way out.
void UpdateOrders(Race& race, int car, float delta);

} // namespace torvane
