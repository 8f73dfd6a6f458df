#include "race/flow/FreePracticeState.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace torvane {
namespace {

// Of the leader's lap: where the simulation begins to run at the picture's pace, and where the picture is shown.
constexpr float kFirstSeen = 0.35f;
constexpr float kDisplayed = 0.5f;
// Enough for every lap; cars that don't get on must not hold the game.
constexpr int kMostUnseenSteps = 10000;

} // namespace

void FreePracticeState::OnStateStarted() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &FreePracticeState::HearFinished);
    events.AddListener(*this, &FreePracticeState::HearLastMeters);
    events.AddListener(*this, &FreePracticeState::HearNext);
    events.AddListener(*this, &FreePracticeState::HearNextFinished);
    events.AddListener(*this, &FreePracticeState::HearSkip);
    events.AddListener(*this, &FreePracticeState::HearButtonStart);
    m_scene.model.StartFreePractice();
    EventService::Raise(OnFreePracticeStateBegin{});
    // A tutorial race has its own grid, and nothing to show before.
    if (System<PlayerModel>().GameMode == GameMode::TUTO) return Complete();

    m_scene.cars.Reset();
    m_scene.cars.ShowQualifying(true);
    m_scene.camera.SwitchCameraTarget(m_scene.model.race.playerCars[0]);
    EventService::Raise(OnQualifBegin{});
}

void FreePracticeState::Update(float delta) {
    if (m_scene.model.IsPaused()) return;
    for (int i = 0; i < m_frameSkipping && !IsFinished(); ++i) UpdateRace(delta);
    // Once for all of them, so that the picture moves evenly.
    m_scene.cars.ApplyPositions(delta);
    m_scene.camera.UpdateCamera(delta);
}

void FreePracticeState::UpdateRace(float delta) {
    while (LeadersProgress() < kFirstSeen && m_unseenSteps < kMostUnseenSteps) {
        m_scene.model.Update(delta);
        if (++m_unseenSteps == kMostUnseenSteps) Log::Error("The cars don't get on in the practice");
    }
    m_scene.model.Update(delta);
    if (m_isDisplayed || LeadersProgress() <= kDisplayed) return;
    m_isDisplayed = true;
    EventService::Raise(OnQualifStartDisplay{});
}

float FreePracticeState::LeadersProgress() const {
    const Race& race = m_scene.model.race;
    return std::clamp(race.progress[race.ranking.aiPosition[0]].progression, 0.0f, 1.0f);
}

void FreePracticeState::HearFinished(const OnFreePracticeFinished&) {
    if (++m_finishedCars == m_scene.model.race.CarCount) EventService::Raise(OnNextFinished{});
}

void FreePracticeState::HearNext(const OnNextButtonPressed&) {
    m_frameSkipping = 2 * kFrameSkipping;
    EventService::Raise(OnNextButtonConfirmed{true});
}

void FreePracticeState::Skip() {
    int step = 0;
    for (; m_finishedCars < m_scene.model.race.CarCount && step < kMostUnseenSteps; ++step) m_scene.model.Update();
    Log::Information(Format("Stopped Skip after {0} updates", step));
}

void FreePracticeState::OnStateCompleted() {
    Skip();
    m_scene.model.FillParticipantPositions();
    m_scene.cars.ShowQualifying(false);
}

} // namespace torvane
