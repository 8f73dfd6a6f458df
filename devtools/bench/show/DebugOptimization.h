#pragma once
#include "core/events/EventService.h"
#include "devtools/bench/RaceBench.h"
#include "devtools/bench/show/RaceShow.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

// The race bench on screen, from the start lights to the last car, with the game's own race screen. The space key
// shows it fast; the keypad's - and + make its steps a quarter as long, or four times.
class DebugOptimization : public RaceShow {
public:
    void OnCreated() override;
    void OnFrame() override;

    // Seconds of a step.
    float delta = RaceSimulator::STEP;
    DERIVED_MEMBERS(RaceShow, delta)

private:
    int CircuitId() const override;
    void Begin() override;
    float Step() override;
    void HearNext(const OnNextButtonPressed&);

    RaceBench m_bench;
    bool m_simulationFinished = false;
};

} // namespace torvane
