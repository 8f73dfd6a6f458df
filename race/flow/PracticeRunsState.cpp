/*
 * Each OnPracticeRun prepares a fresh race, which Update simulates only while m_carsOnTrack is
 * above zero. A finishing car lowers that count and leaves its lap time with the first
 * participant; at zero the next run may begin.
 */
#include "race/flow/PracticeRunsState.h"

namespace torvane {
namespace {

constexpr int kFrameSkipping = 3;

} // namespace

void PracticeRunsState::OnStateStarted() {
    System<EventService>().AddListener(*this, &PracticeRunsState::HearRun);
    System<EventService>().AddListener(*this, &PracticeRunsState::HearFinished);
    Prepare();
    EventService::Raise(OnFreePracticeStateBegin{});
    EventService::Raise(OnQualifStartDisplay{});
}

void PracticeRunsState::Prepare() {
    m_scene.model.StartFreePractice();
    m_scene.cars.Reset();
    m_scene.camera.SwitchCameraTarget(m_scene.model.race.playerCars[0]);
}

// Each run is a race of its own.
void PracticeRunsState::HearRun(const OnPracticeRun&) {
    if (m_carsOnTrack > 0) return;
    // The tyres are read before Prepare starts a new race, and put back into it afterwards.
    std::vector<TireType> tires;
    Race& race = m_scene.model.race;
    for (int car = 0; car < race.CarCount; ++car) tires.push_back(race.tires[car].Type);
    Prepare();
    for (int car = 0; car < race.CarCount; ++car) {
        m_scene.model.ChooseFirstTire(car, tires[static_cast<size_t>(car)]);
    }
    m_carsOnTrack = race.CarCount;
}

void PracticeRunsState::HearFinished(const OnFreePracticeFinished& event) {
    --m_carsOnTrack;
    RacePlayer& team = m_scene.model.Participants.front();
    team.QualificationTimes.at(static_cast<size_t>(event.indexCar)) =
        m_scene.model.race.progress[event.indexCar].lapTimes[0];
}

void PracticeRunsState::Update(float delta) {
    // Up to three steps for one picture; the count is checked before each, so the model stops with
    // the last car.
    for (int i = 0; i < kFrameSkipping && m_carsOnTrack > 0; ++i) m_scene.model.Update(delta);
    m_scene.cars.ApplyPositions(delta);
    m_scene.camera.UpdateCamera(delta);
}

} // namespace torvane
