#pragma once
#include "core/events/EventService.h"
#include "race/flow/RaceScene.h"
#include "race/flow/State.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

// The cars stand on the grid in the order of their laps, and wait for the player to choose his tyres.
class GarageState : public State {
public:
    explicit GarageState(RaceScene& scene) : State(RacingState::GARAGE), m_scene(scene) {}

protected:
    void OnStateStarted() override;

private:
    void HearStartRace(const OnStartRacePressed&);

    RaceScene& m_scene;
};

} // namespace torvane
