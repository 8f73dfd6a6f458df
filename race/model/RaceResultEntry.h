#pragma once
#include "race/sim/TireType.h"

#include <string>
#include <vector>

namespace torvane {

// What is told of a car when the race is over. Seconds are those that the player reads.
struct RaceResultEntry {
    int CarIndex = 0;
    // From 0; retired cars follow behind the last place, the first to retire first.
    int DriverPosition = -1;
    bool Retired = false;
    // The winner's race, and what all others lost to him.
    float TotalLapTime = 0;
    // Metres.
    float Distance = 0;
    // Race points, without that of the fastest lap.
    int Points = 0;

    // The team.
    std::string UserId;
    bool IsPlayerDriver = false;
    bool IsOpponent = false;
    int DriverId = 0;
    std::string DriverName;
    int CarId = 0;
    // Its number on the car, from 0.
    int CarLivery = 0;

    // In the order of their fitting, with the laps done by then; -1 for the first.
    std::vector<TireType> TiresUsed;
    std::vector<int> TiresUsedLap;
    // Of the last ones: what is left of them, and how well they grip.
    float FillAmount = 0;
    float TirePerformance = 0;
    // In the box and waiting for it.
    float PitStopTime = 0;

    // Spent saving, at the normal pace and attacking.
    float DriveModeMinusTwoTime = 0;
    float DriveModeNeutralTime = 0;
    float DriveModePlusTwoTime = 0;

    int BoostCount = 0;
    int TotalBoostCount = 0;
    int TotalBoostRefillCount = 0;
};

} // namespace torvane
