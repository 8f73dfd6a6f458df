#pragma once
#include "core/events/EventService.h"
#include "race/flow/RaceScene.h"
#include "race/flow/State.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

// For staff: the player's cars drive one lap after another alone, each on the tyres that were chosen for it.
class PracticeRunsState : public State {
public:
    explicit PracticeRunsState(RaceScene& scene) : State(RacingState::FREEPRACTICE), m_scene(scene) {}

    void Update(float delta) override;

protected:
    void OnStateStarted() override;

private:
    void Prepare();
    void HearRun(const OnPracticeRun&);
    void HearFinished(const OnFreePracticeFinished& event);

    RaceScene& m_scene;
    int m_carsOnTrack = 0;
};

} // namespace torvane
