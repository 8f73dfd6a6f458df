#pragma once
#include "race/sim/RaceOrder.h"
#include "race/sim/RacingTrackService.h"

namespace torvane {

// How far a car has come.
struct CarProgress {
    // The line that it follows: 1, or 2 in the pits.
    int racingLine = 1;
    // Metres along that line, in this lap.
    float progressDistance = 0;
    // Metres of the race; negative on the grid. It ranks the cars.
    float carProgressDistance = 0;
    // The same in laps.
    float progression = 0;
    // Metres on these tyres.
    float tireProgressDistance = 0;
    // Points of its line: beside the car, and where the driver looks.
    int currentIndexOnRacingLine = 0;
    int targetCurrentIndexOnRacingLine = 0;
    // The point of line 1 for the race's metres.
    int currentIndexOnRacingTrack = 0;
    int currentGapSector = 0;
    int currentLapNb = 0;

    // Seconds: of this lap, since the start, and of each lap so far.
    float carLapTimer = 0;
    float carGapTimer = 0;
    std::vector<float> lapTimes;
    // After the finish: what it lost to the winner, whose own value is his race; and the whole race.
    float carLapTimerSum = 0;
    float carLapTimerSumDeducted = 0;
    // When the car entered each gap sector, and its seconds behind the leader there.
    std::array<float, RacingTrackService::m_gapDivision> gapSectorsTime{};
    float carGap = 0;
    // To every other car.
    PerCar<float> carGapTimersRelative{};

    // Cleared once the car has driven all its laps: it rolls on, but races no more.
    bool throttle = true;
    // Its race is over, whichever way, and its result is told.
    bool finish = false;
    bool lastMeters = false;
};

// The order of the race.
struct RaceRanking {
    RaceOrder aiPosition{};
    // As it was last told.
    RaceOrder previousPosition{};
    float lastRankingUpdateTime = 0;
    RaceOrder finalPositions{};
    PerCar<int> finalPositionsByIndex{};
    // Places of cars that have driven all their laps.
    int minIndex = 0;
    // Cars whose race is over, whichever way.
    int carsCompleted = 0;
    // The place of the next car that retires.
    int lastPosition = 0;
    size_t playerCarsRetired = 0;
    // Seconds until the player's loss of all cars is told; negative while there is nothing to tell.
    float playerCarsRetiredDelay = -1;
};

} // namespace torvane
