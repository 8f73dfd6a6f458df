#pragma once
#include "race/model/RaceMoment.h"
#include "race/sim/Race.h"

namespace torvane {

// Which of a driver's controls can be pressed.
struct SlotControls {
    // His pace, a boost, a stop, and taking the stop back.
    bool driveMode = false;
    bool boost = false;
    bool pitStop = false;
    bool cancelPitStop = false;
    // Looking at his car.
    bool follow = false;
    // Asking the crew about it.
    bool askTires = false;
    bool askFuel = false;
    bool askEngine = false;
    bool operator==(const SlotControls&) const = default;
};

// `slot` is 0 or 1, as in Race::playerCars.
SlotControls FindSlotControls(const Race& race, int slot, const RaceMoment& moment);

// The car takes the pit lane when it comes to it.
bool IsPitStopOrdered(const Race& race, int car);

} // namespace torvane
