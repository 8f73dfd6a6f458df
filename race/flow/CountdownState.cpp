/*
 * Announces the shots of the grid, waits for their end, then counts the lights down and completes.
 * Until OnGridSequenceEnded arrives m_countdown is empty, and Update only moves the camera.
 */
#include "race/flow/CountdownState.h"

#include "core/audio/SoundManager.h"

namespace torvane {
namespace {

constexpr float kGridTime = 9;
constexpr float kLightsTime = 4;
constexpr float kSwitchDelay = 3;

} // namespace

void CountdownState::OnStateStarted() {
    System<EventService>().AddListener(*this, &CountdownState::HearGridSequenceEnded);
    EventService::Raise(OnStartGrid{kGridTime});
    // In his first race the player is welcomed before.
    if (m_scene.model.Moment().tutorial <= TutorialState::FIRSTRACE_MANAGER_PRESENTATION_2) return;
    System<SoundManager>().PlaySound("GridEngine", 0.2f);
    System<SoundManager>().PlaySound("Public", 0.1f);
}

void CountdownState::Update(float delta) {
    if (m_countdown) *m_countdown -= delta;
    m_scene.camera.UpdateCamera(delta);
    if (!m_countdown || *m_countdown > 0) return;
    // Both events go out before Complete, so they are raised while this state is still the running
    // one.
    EventService::Raise(OnRaceCountdownFinished{});
    EventService::Raise(OnStartGridSwitch{kSwitchDelay});
    Complete();
}

void CountdownState::HearGridSequenceEnded(const OnGridSequenceEnded&) {
    m_countdown = kLightsTime;
    EventService::Raise(OnRacingLightSequence{kLightsTime});
}

} // namespace torvane
