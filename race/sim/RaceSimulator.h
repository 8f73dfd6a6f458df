#pragma once
#include "race/sim/Race.h"

namespace torvane {

// Runs a race, or a practice, step by step.
class RaceSimulator {
public:
    // The length of a step, in seconds. Longer ones tear the field apart.
    static constexpr float STEP = 0.02f;

    explicit RaceSimulator(Race& race) : m_race(race) {}

    // Begins a new run: the cars stand on the grid, ready to go.
    void SetLapNumber(int lapNb);
    void Update(float delta = STEP);

private:
    Race& m_race;
};

} // namespace torvane
