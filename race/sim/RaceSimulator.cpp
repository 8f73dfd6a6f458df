/*
 * Prepares a race for a run and advances it by calling the stages of a step in a fixed order. The
 * stages hand results on through the Race alone, so moving one changes which values the later ones
 * see.
 */
#include "race/sim/RaceSimulator.h"

#include "race/sim/CarPhysics.h"
#include "race/sim/CarWear.h"
#include "race/sim/Decisions.h"
#include "race/sim/Driving.h"
#include "race/sim/PitStops.h"
#include "race/sim/Progress.h"
#include "race/sim/WeatherCondition.h"

namespace torvane {

void RaceSimulator::SetLapNumber(int lapNb) {
    m_race.time = 0;
    // Init keeps position and angle, and clears speeds and flags such as retired.
    for (RacingCar& car : m_race.cars) car.Init();
    m_race.motion = {};
    InitPositions(m_race, lapNb);
    InitOrders(m_race);
    InitDriving(m_race);
}

void RaceSimulator::Update(float delta) {
    // The list may still hold events of earlier steps; from this index on they belong to this one.
    const size_t firstEvent = m_race.events.size();
    m_race.time += delta;

    ComputePhysics(m_race);
    ComputeTireDegradation(m_race, delta);
    ComputeDriveModeAndBoost(m_race, delta);
    ComputeFuel(m_race);
    ComputeReliability(m_race, delta);
    ApplyVelocities(m_race, delta);

    SetLookAheadOffset(m_race);
    GetNextPosition(m_race, delta);
    ComputeCollisions(m_race);
    UpdateTrackerPitstop(m_race);
    ComputeAI(m_race, delta);
    UpdateOpponents(m_race, firstEvent);
    UpdateWeather(m_race, firstEvent);
}

} // namespace torvane
