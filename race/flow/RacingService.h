#pragma once
#include "race/flow/RaceScene.h"
#include "race/flow/RaceStateController.h"

#include <optional>

namespace torvane {

// The race scene: brings model, cars, camera and screen together and moves the race on with the game's steps and
// frames.
class RacingService : public Component {
public:
    void OnCreated() override;
    void OnStarted() override;
    void OnFixedStep() override;
    void OnLateFrame() override;
    void OnDestroyed() override;

    Ref<CarDisplay> cars;
    Ref<RacingCamera> racingCamera;
    MEMBERS(cars, racingCamera)

private:
    void HearStartGrid(const OnStartGrid&) { SetTimeScale(1); }
    void HearSlowMotion(const OnSlowMotion& event);
    void SetTimeScale(float scale);

    std::optional<RaceScene> m_scene;
    std::optional<RaceStateController> m_states;
};

} // namespace torvane
