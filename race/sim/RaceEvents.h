#pragma once
#include "race/sim/DriverState.h"
#include "race/sim/RaceOrder.h"
#include "race/sim/RetirementType.h"
#include "race/sim/TireType.h"

#include <variant>
#include <vector>

namespace torvane {

// What happens on the track. `indexCar` is the car's index in the race, `indexGarage` its team's.

struct OnLapDone {
    int indexCar = 0;
    // Laps completed with this one.
    int currentLap = 0;
};
struct OnLastMetersReached {
    int indexCar = 0;
};
struct OnReachedCarGapSector {
    int indexCar = 0;
    int position = 0;
    // Seconds behind the leader, now and at the sector before.
    float carGap = 0;
    float previousCarGap = 0;
    float carGapTimer = 0;
    int indexSector = 0;
    bool inCurve = false;
};
struct OnRacingPositionDifferent {
    RaceOrder aiPositions{};
    RaceOrder oldPositions{};
};
struct OnCarBroken {
    int indexCar = 0;
    RetirementType retirementType = RetirementType::NOGAS;
};
struct OnCarRetired {
    int indexCar = 0;
    RetirementType retirementType = RetirementType::NOGAS;
};
// The last of the player's cars retired two seconds ago.
struct OnPlayerCarsRetired {};
// A car's race is over, whichever way it ended: said once for each car, before the events that tell how.
struct OnCarResult {
    int indexCar = 0;
    int position = 0;
    // Seconds: the winner's are his race, all others' what they lost to him.
    float totalTime = 0;
    float raceTime = 0;
    int points = 0;
};
struct OnFreePracticeFinished {
    int indexCar = 0;
};
struct OnSimulationFinished {
    int indexCar = 0;
};
struct OnRaceFinished {
    int indexCar = 0;
};
struct OnDriveModeConfirmed {
    int indexCar = 0;
    DriverState driverState = DriverState::NEUTRAL;
};
struct OnBoostConfirmed {
    int indexCar = 0;
};
struct OnBoost {
    int indexCar = 0;
};
struct OnEndBoost {
    int indexCar = 0;
};
struct OnGaveBoost {
    int indexCar = 0;
    int boostCount = 0;
    bool overCap = false;
};
// Whether a boost would bring one of the player's drivers past the car ahead.
struct OnShouldHighlightBoost {
    int indexDriver = 0;
    bool highlight = false;
};
struct OnMustPitStop {
    int indexCar = 0;
    float tireDistance = 0;
    int currentLap = 0;
    int indexThreshold = 0;
    bool needGas = false;
};
struct OnMustPitStopAI {
    int indexCar = 0;
    // 0 is Soft.
    int tireID = 0;
};
// An opponent is about to run dry.
struct OnAIEntityEmergencyPit {
    int indexCar = 0;
};
struct OnPitStopRoadEnter {
    int indexCar = 0;
};
struct OnEnteredPitStop {
    int indexCar = 0;
};
struct OnPitStopRoadExit {
    int indexCar = 0;
};
struct OnLeftPitStop {
    int indexCar = 0;
};
struct OnPitStopGarageEnter {
    int indexCar = 0;
};
struct OnPitStopGarageExit {
    int indexCar = 0;
};
struct OnCarIsWaiting {
    int indexCar = 0;
    int indexGarage = 0;
};
// New tyres are on.
struct OnPitStop {
    int indexCar = 0;
    TireType tireType = TireType::Soft;
};
struct OnPitstopPointPreviousExit {
    int indexCar = 0;
};
struct OnPitstopPointExit {
    int indexCar = 0;
};
struct OnPitLaneEnterTrigger {
    int indexCar = 0;
};
struct OnGarageWaitTrigger {
    int indexCar = 0;
    int indexGarage = 0;
};
struct OnGarageEnterTrigger {
    int indexCar = 0;
    int indexGarage = 0;
};
struct OnPitstopPointTrigger {
    int indexCar = 0;
    int indexGarage = 0;
};
struct OnGarageExitTrigger {
    int indexCar = 0;
    int indexGarage = 0;
};
struct OnPitLaneCamExitTrigger {
    int indexCar = 0;
};
struct OnPitLaneExitTrigger {
    int indexCar = 0;
};
// The next weather is near.
struct OnWeatherRefresh {};
struct OnWeatherSwitched {
    int previous = 0;
    int current = 0;
};

using RaceEvent =
    std::variant<OnLapDone, OnLastMetersReached, OnReachedCarGapSector, OnRacingPositionDifferent, OnCarBroken,
                 OnCarRetired, OnPlayerCarsRetired, OnCarResult, OnFreePracticeFinished, OnSimulationFinished,
                 OnRaceFinished, OnDriveModeConfirmed, OnBoostConfirmed, OnBoost, OnEndBoost, OnGaveBoost,
                 OnShouldHighlightBoost, OnMustPitStop, OnMustPitStopAI, OnAIEntityEmergencyPit, OnPitStopRoadEnter,
                 OnEnteredPitStop, OnPitStopRoadExit, OnLeftPitStop, OnPitStopGarageEnter, OnPitStopGarageExit,
                 OnCarIsWaiting, OnPitStop, OnPitstopPointPreviousExit, OnPitstopPointExit, OnPitLaneEnterTrigger,
                 OnGarageWaitTrigger, OnGarageEnterTrigger, OnPitstopPointTrigger, OnGarageExitTrigger,
                 OnPitLaneCamExitTrigger, OnPitLaneExitTrigger, OnWeatherRefresh, OnWeatherSwitched>;

// In the order in which things happened. Whoever leads the race passes them on after each step and empties the list.
using RaceEvents = std::vector<RaceEvent>;

} // namespace torvane
