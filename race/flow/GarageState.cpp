#include "race/flow/GarageState.h"

#include "engine/ui/SceneTouches.h"

namespace torvane {
namespace {

constexpr float kDriveOutTime = 1.8f;

} // namespace

void GarageState::OnStateStarted() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &GarageState::HearStartRace);
    events.AddListener(*this, &GarageState::HearCarsArrived);
    events.AddListener(*this, &GarageState::HearConfirmation);
    System<SceneTouches>().tapped.Add(*this, [this](const SceneTouch&) {
        if (m_driveOutLeft) LeaveGarage();
    });
    EventService::Raise(OnTurnOffSceneryCam{});
    EventService::Raise(OnQualificationFinished{});
    m_scene.model.StartMultiRace();
    m_scene.cars.Reset();
    m_scene.camera.SwitchCameraTarget(m_scene.model.race.playerCars[0]);
    EventService::Raise(OnMatchFound{});
}

void GarageState::HearStartRace(const OnStartRacePressed&) {
    if (m_driveOutLeft) return;
    m_driveOutLeft = kDriveOutTime;
    m_scene.model.SendStartRaceClient();
    EventService::Raise(OnMatchmakingFinished{});
}

// The race begins whether or not they arrive, and at once when the player taps.
void GarageState::Update(float delta) {
    if (m_driveOutLeft && (*m_driveOutLeft -= delta) < 0) LeaveGarage();
}

// The tutorial's first race tells the player something first, and he confirms it.
void GarageState::LeaveGarage() {
    if (System<PlayerModel>().GameMode != GameMode::TUTO) Complete();
}

} // namespace torvane
