#include "race/flow/CountdownState.h"

#include "core/audio/SoundManager.h"

namespace torvane {
namespace {

constexpr float kGridTime = 9;
constexpr float kLightsTime = 4;
constexpr float kSwitchDelay = 3;

} // namespace

void CountdownState::OnStateStarted() {
    EventService::Instance().AddListener(*this, &CountdownState::HearGridSequenceEnded);
    EventService::Instance().TriggerEvent(OnStartGrid{kGridTime});
    if (SoundManager* sounds = SoundManager::Instance()) {
        sounds->PlaySound("GridEngine", 0.2f);
        sounds->PlaySound("Public", 0.1f);
    }
}

void CountdownState::Update(float delta) {
    if (m_countdown) *m_countdown -= delta;
    m_scene.camera.UpdateCamera(delta);
    if (!m_countdown || *m_countdown > 0) return;
    EventService::Instance().TriggerEvent(OnRaceCountdownFinished{});
    EventService::Instance().TriggerEvent(OnStartGridSwitch{kSwitchDelay});
    Complete();
}

void CountdownState::HearGridSequenceEnded(const OnGridSequenceEnded&) {
    m_countdown = kLightsTime;
    EventService::Instance().TriggerEvent(OnRacingLightSequence{kLightsTime});
}

void CountdownState::OnStateCompleted() {
    EventService::Instance().RemoveListener(*this, &CountdownState::HearGridSequenceEnded);
}

} // namespace torvane
