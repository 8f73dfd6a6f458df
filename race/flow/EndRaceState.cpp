/*
 * Simulates on a copy of the finished race, discards its events, and passes only positions and
 * angles to the model for display.
 */
#include "race/flow/EndRaceState.h"

namespace torvane {

void EndRaceState::Update(float delta) {
    RaceSimulator(*m_race).Update(delta);
    m_race->events.clear();
    CarUpdate update{.Delta = delta};
    for (int i = 0; i < m_race->CarCount; ++i) {
        update.Positions[i] = m_race->cars[i].position;
        update.Angles[i] = m_race->cars[i].angle;
    }
    m_scene.model.OnCarUpdate(update);
    m_scene.cars.ApplyPositions(delta);
}

} // namespace torvane
