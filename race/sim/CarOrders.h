#pragma once
#include "engine/base/Vector2.h"
#include "race/sim/DriverState.h"
#include "race/sim/TireType.h"

#include <vector>

namespace torvane {

// An order that waits for the driver to react.
template <class T>
struct DelayedOrder {
    bool waits = false;
    T value{};
    float delay = 0;
    float decisionTime = 0;
};

// What a car was told to do, and how far its pit stop has come.
struct CarOrders {
    DelayedOrder<DriverState> driveMode;
    DelayedOrder<bool> boost;
    DelayedOrder<bool> pitStop;

    // Takes the pit lane at its next beginning.
    bool enterPitStop = false;
    TireType tireChosen = TireType::Soft;

    // The lap, from 0, at whose end it came in. Some boxes lie behind the line, where the next one has begun.
    int pitLap = 0;
    bool stoppedAtPitStop = false;
    // Its team-mate is still in the box.
    bool stoppedBeforePitStop = false;
    float timeElapsed = 0;
    float timeBeforeAnim = 0;
    bool triggerBeforeAnim = false;
    // Seconds from the arrival at its box to the end of the stop: of the last one, and of all.
    bool isPitClockRunning = false;
    float lastPitStopTime = 0;
    float pitStopSum = 0;
    // The next point of the way through the box.
    int progressNum = 0;
    // Which thresholds of wear the crew has announced.
    std::vector<bool> mustPitstop;
    int mustPitstopIndex = 0;

    // Seconds in each pace: saving, normal, attacking.
    float driveModeMinusTwoTime = 0;
    float driveModeNeutralTime = 0;
    float driveModePlusTwoTime = 0;
    // Where the car was a step ago.
    Vector2 ground;

    // All tyres of the race, with the laps after which they were fitted; -1 for the first.
    std::vector<TireType> racingTiresUsed;
    std::vector<int> racingTiresUsedLap;
};

} // namespace torvane
