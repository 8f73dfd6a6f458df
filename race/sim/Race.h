#pragma once
#include "core/content/CarVO.h"
#include "core/content/DriverVO.h"
#include "engine/base/Random.h"
#include "race/sim/AIEntity.h"
#include "race/sim/CarDriving.h"
#include "race/sim/CarMotion.h"
#include "race/sim/CarOrders.h"
#include "race/sim/CarProgress.h"
#include "race/sim/RaceEvents.h"
#include "race/sim/RaceWeather.h"
#include "race/sim/RacingBoost.h"
#include "race/sim/RacingCar.h"
#include "race/sim/RacingGas.h"
#include "race/sim/RacingReliability.h"
#include "race/sim/RacingState.h"
#include "race/sim/RacingTire.h"
#include "race/sim/RacingTrackService.h"

namespace torvane {

// All that a race computes with. The stages of a step take it by reference and share nothing else. Arrays go by the
// car's index, which is its place on the grid; CarCount of their entries are in use.
struct Race {
    // Given before a run.
    RaceRules rules;
    std::shared_ptr<const RacingTrackService> track;
    RacingState state = RacingState::NONE;
    int CarCount = 0;
    int LapNb = 0;
    // The race's only source of chance.
    Random random;
    PerCar<CarVO> stats;
    PerCar<DriverVO> drivers;
    // Of the drivers' own cards, whatever the league makes of them.
    PerCar<DriverVO> driversStats;
    // The team's index is that of its box.
    PerCar<int> teams{};
    // The player's cars, first one first; -1 where he has none.
    std::array<int, 2> playerCars = {-1, -1};
    // Percent by which a car may exceed the speeds of corners.
    PerCar<float> CornerSpeedBonus{};
    // The opponents' teams; the player decides for his own.
    std::vector<AIEntity> AIEntities;
    // Seconds that the crew saves at a stop.
    PerCar<float> pitstopReduction{};
    // How many laps ahead the crew sees the weather.
    PerCar<float> LapWeatherForecast{};

    // What changes while cars drive.
    float time = 0;
    PerCar<RacingCar> cars;
    PerCar<CarMotion> motion;
    PerCar<DriverState> driveModes{};
    PerCar<RacingTire> tires;
    PerCar<RacingGas> gas;
    PerCar<RacingReliability> reliability;
    PerCar<RacingBoost> boosts;
    PerCar<CarProgress> progress;
    PerCar<CarDriving> driving;
    PerCar<CarOrders> orders;
    RaceRanking ranking;
    RaceWeather weather;
    // By team: a car is in its box.
    std::array<bool, MAX_CARS> teamCarsInPitstop{};

    RaceEvents events;

    bool IsPlayers(int car) const { return car == playerCars[0] || car == playerCars[1]; }
    // 0 or 1 for the player's cars, -1 for all others.
    int DriverSlot(int car) const { return car == playerCars[0] ? 0 : car == playerCars[1] ? 1 : -1; }
};

} // namespace torvane
