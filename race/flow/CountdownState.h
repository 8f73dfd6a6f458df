#pragma once
#include "core/events/EventService.h"
#include "race/flow/RaceScene.h"
#include "race/flow/State.h"
#include "race/model/RaceFlowEvents.h"

#include <optional>

namespace torvane {

// Shots of the grid, then the lights.
class CountdownState : public State {
public:
    explicit CountdownState(RaceScene& scene) : State(RacingState::COUNTDOWN), m_scene(scene) {}

    void Update(float delta) override;

protected:
    void OnStateStarted() override;

private:
    void HearGridSequenceEnded(const OnGridSequenceEnded&);

    RaceScene& m_scene;
    // Seconds until the start, once the lights have begun.
    std::optional<float> m_countdown;
};

} // namespace torvane
