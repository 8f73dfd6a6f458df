#pragma once
#include "core/events/EventService.h"
#include "race/flow/RaceScene.h"
#include "race/flow/State.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

// From the lights to the last car's flag.
class RaceState : public State {
public:
    explicit RaceState(RaceScene& scene) : State(RacingState::RACE), m_scene(scene) {}
    // The scene may end in the middle of a fast race.
    ~RaceState() override;

    void Update(float delta) override;
    void LateUpdate(float delta) override { m_scene.camera.UpdateCamera(delta); }

protected:
    void OnStateStarted() override;

private:
    void SetFastForward(bool value);
    void HearNext(const OnNextButtonPressed&);
    void HearNextFinished(const OnNextFinished&);
    void HearLastMeters(const OnLastMetersReached&);
    void HearTurnOffGridCam(const OnTurnOffGridCam&) { m_scene.model.EnableAI(); }
    void HearResult(const RaceResult& result);
    void HearCompleted();
    void GoToResults();

    RaceScene& m_scene;
    int m_finishedCars = 0;
    int m_finishedPlayerCars = 0;
    // Seconds for which the player still looks at his last car's finish.
    std::optional<float> m_timeAtFlag;
};

} // namespace torvane
