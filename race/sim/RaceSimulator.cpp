#include "race/sim/RaceSimulator.h"

#include "race/sim/CarPhysics.h"
#include "race/sim/CarWear.h"
#include "race/sim/Driving.h"
#include "race/sim/Progress.h"

namespace torvane {

void RaceSimulator::SetLapNumber(int lapNb) {
    m_race.time = 0;
    for (RacingCar& car : m_race.cars) car.Init();
    m_race.motion = {};
    InitPositions(m_race, lapNb);
    InitDriving(m_race);
}

void RaceSimulator::Update(float delta) {
    m_race.time += delta;

    ComputePhysics(m_race);
    ComputeTireDegradation(m_race, delta);
    ComputeDriveModeAndBoost(m_race, delta);
    ComputeFuel(m_race);
    ComputeReliability(m_race, delta);
    ApplyVelocities(m_race, delta);

    SetLookAheadOffset(m_race);
    GetNextPosition(m_race, delta);
    ComputeAI(m_race, delta);
}

} // namespace torvane
