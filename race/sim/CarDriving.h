#pragma once
#include "engine/base/Vector2.h"
#include "race/sim/RacingTrackService.h"

namespace torvane {

// Where a driver looks, on the ground.
struct Target {
    Vector2 position;
    Vector2 direction;
};

// What a driver sees and how he reacts.
struct CarDriving {
    // The car in each of the areas around him, -1 for none.
    int carTrigger = -1;
    int frontTrigger = -1;
    int leftTrigger = -1;
    int rightTrigger = -1;
    int rearLeftTrigger = -1;
    int rearRightTrigger = -1;

    // Metres to the left of his line, and the band that the cars beside him leave.
    float offset = 0;
    float clampMin = -RacingTrackService::TRACK_WIDTH;
    float clampMax = RacingTrackService::TRACK_WIDTH;

    // Seconds without disturbance, behind a slower car, and under attack.
    float deltaCumul = 0;
    float frontTriggerDeltaCumul = 0;
    float rearTriggerDeltaCumul = 0;

    // He would drive into the car ahead if he didn't slow down for it.
    bool isHeldUp = false;
    bool inCurve = false;
    // The player was told that a boost would help.
    bool adviseBoost = false;
    int currentSector = 0;
    float lookAheadForTargetOffset = 0;
    Target target;

    // His skill.
    float velocityRatio = 1;
    float overtakeDecisionTime = 0;
    float defenceDecisionTime = 0;
};

} // namespace torvane
