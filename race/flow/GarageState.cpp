#include "race/flow/GarageState.h"

namespace torvane {

void GarageState::OnStateStarted() {
    EventService& events = EventService::Instance();
    events.AddListener(*this, &GarageState::HearStartRace);
    events.TriggerEvent(OnTurnOffSceneryCam{});
    events.TriggerEvent(OnQualificationFinished{});
    m_scene.model.StartMultiRace();
    m_scene.cars.Reset();
    m_scene.camera.SwitchCameraTarget(m_scene.model.race.playerCars[0]);
    m_scene.screen.ChooseTires();
}

void GarageState::HearStartRace(const OnStartRacePressed&) {
    EventService::Instance().RemoveListener(*this, &GarageState::HearStartRace);
    m_scene.model.SendStartRaceClient();
    EventService::Instance().TriggerEvent(OnMatchmakingFinished{});
    Complete();
}

} // namespace torvane
