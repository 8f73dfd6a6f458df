#pragma once
#include "engine/base/Members.h"

#include <algorithm>

namespace torvane {

// From the value at stat 0 to the value at the top of the scale.
constexpr float ValueForStat(float stat, float maxStat, float base, float max) {
    return base + (max - base) * std::clamp(stat / maxStat, 0.0f, 1.0f);
}

// What card stats mean on the track. Each pair is a range over one stat: base at 0, max at `maxStat`.
struct TuningValues {
    float maxStat = 200;
    // Of a car, over its acceleration, handling and top speed.
    float baseTorque = 2500, maxTorque = 5000;
    float baseCorneringStiffness = 170;
    float baseCornerSpeedBonus = 0, maxCornerSpeedBonus = 10;
    float baseAeroDrag = 10, maxAeroDrag = 1;
    // Percent of a car's base reliability that a pit stop gives back.
    float reliabilityRecovery = 25;
    // Of a driver, over velocity, overtaking and tyre management.
    float baseVelocityRatio = 5000, maxVelocityRatio = 15000;
    float basePushToPassDuration = 3.8f, maxPushToPassDuration = 5.5f;
    float basePushToPassPower = 1.6f, maxPushToPassPower = 20;
    float baseTyreWearReduction = 0, maxTyreWearReduction = 0.3f;
    // Seconds; decisions are drawn between the best and the worst time.
    float minBestOvertakeDecisionTime = 0.6f, maxBestOvertakeDecisionTime = 0.5f;
    float minWorstOvertakeDecisionTime = 1, maxWorstOvertakeDecisionTime = 0.9f;
    float minBestDefenceDecisionTime = 0.6f, maxBestDefenceDecisionTime = 0.5f;
    float minWorstDefenceDecisionTime = 1, maxWorstDefenceDecisionTime = 0.9f;
    // Of the racing crew, over a scale of its own.
    float maxStatRacingCrew = 100;
    float baseCarSetupPerfBoost = 0, maxCarSetupPerfBoost = 10;
    float basePitStopReduction = 0, maxPitStopReduction = 100;
    float minLapWeatherForecast = 0.5f, maxLapWeatherForecast = 1.5f;

    MEMBERS(maxStat, baseTorque, maxTorque, baseCorneringStiffness, baseCornerSpeedBonus, maxCornerSpeedBonus,
            baseAeroDrag, maxAeroDrag, reliabilityRecovery, baseVelocityRatio, maxVelocityRatio, basePushToPassDuration,
            maxPushToPassDuration, basePushToPassPower, maxPushToPassPower, baseTyreWearReduction, maxTyreWearReduction,
            minBestOvertakeDecisionTime, maxBestOvertakeDecisionTime, minWorstOvertakeDecisionTime,
            maxWorstOvertakeDecisionTime, minBestDefenceDecisionTime, maxBestDefenceDecisionTime,
            minWorstDefenceDecisionTime, maxWorstDefenceDecisionTime, maxStatRacingCrew, baseCarSetupPerfBoost,
            maxCarSetupPerfBoost, basePitStopReduction, maxPitStopReduction, minLapWeatherForecast,
            maxLapWeatherForecast)
};

} // namespace torvane
