#pragma once
#include "core/events/EventService.h"
#include "race/flow/RaceScene.h"
#include "race/flow/State.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

// One lap of all cars, whose times make the grid. Only its second half is shown, and faster than it is driven.
class FreePracticeState : public State {
public:
    explicit FreePracticeState(RaceScene& scene) : State(RacingState::FREEPRACTICE), m_scene(scene) {}

    void Update(float delta) override;

protected:
    void OnStateStarted() override;
    void OnStateCompleted() override;

private:
    void UpdateRace(float delta);
    void Skip();
    float LeadersProgress() const;

    void HearFinished(const OnFreePracticeFinished&);
    void HearLastMeters(const OnLastMetersReached&) { m_frameSkipping = kFrameSkipping; }
    void HearNext(const OnNextButtonPressed&);
    void HearNextFinished(const OnNextFinished&) { m_frameSkipping = kFrameSkipping; }
    void HearSkip(const OnSkipQualificationPressed&) { Skip(); }
    void HearButtonStart(const OnQualifButtonStart&) { Complete(); }

    static constexpr int kFrameSkipping = 3;

    RaceScene& m_scene;
    int m_frameSkipping = kFrameSkipping;
    int m_finishedCars = 0;
    int m_unseenSteps = 0;
    bool m_isDisplayed = false;
};

} // namespace torvane
