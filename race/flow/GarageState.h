#pragma once
#include "core/boot/BootEvents.h"
#include "core/events/EventService.h"
#include "race/flow/RaceScene.h"
#include "race/flow/State.h"
#include "race/model/RaceFlowEvents.h"

#include <optional>

namespace torvane {

// The cars stand on the grid in the order of their laps, while the player's wait in their garage for his tyres.
class GarageState : public State {
public:
    explicit GarageState(RaceScene& scene) : State(RacingState::GARAGE), m_scene(scene) {}

    void Update(float delta) override;

protected:
    void OnStateStarted() override;

private:
    void HearStartRace(const OnStartRacePressed&);
    void HearCarsArrived(const OnAllCarsArrived&) { LeaveGarage(); }
    void HearConfirmation(const OnTutoUIConfirmation&) { Complete(); }
    void LeaveGarage();

    RaceScene& m_scene;
    // Seconds that the cars may still take to leave their garage, once they do.
    std::optional<float> m_driveOutLeft;
};

} // namespace torvane
