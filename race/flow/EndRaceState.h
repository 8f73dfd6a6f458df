#pragma once
#include "race/flow/RaceScene.h"
#include "race/flow/State.h"

namespace torvane {

// The results stand on the screen until the player leaves. Behind them the cars roll on, and nothing of it counts.
class EndRaceState : public State {
public:
    explicit EndRaceState(RaceScene& scene) : State(RacingState::ENDRACE), m_scene(scene) {}

    void Update(float delta) override;
    void LateUpdate(float delta) override { m_scene.camera.UpdateCamera(delta); }

protected:
    void OnStateStarted() override { m_race = std::make_unique<Race>(m_scene.model.race); }

private:
    RaceScene& m_scene;
    std::unique_ptr<Race> m_race;
};

} // namespace torvane
