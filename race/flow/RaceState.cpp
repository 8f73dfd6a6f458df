/*
 * Moves the model and the car display on at each step and decides when the race may end for the
 * player. When the last of his cars has its result, HearResult starts a short count, Update runs
 * it down and GoToResults skips the rest of the race. The model's fast flag and the clock's scale
 * change together in SetFastForward, and both completion and an early destruction bring the scale
 * back to 1.
 */
#include "race/flow/RaceState.h"

#include "core/util/FrameCap.h"
#include "engine/platform/Settings.h"
#include "engine/scene/view/ViewSettings.h"
#include "race/entry/rules/RaceRecords.h"

namespace torvane {
namespace {

constexpr float kTimeAtFlag = 2;

void SetTimeScale(float scale) { World::Current().clock.SetTimeScale(scale); }

// Each race turns the battery saver of a slow device on.
void SparePower() {
    if (System<ViewSettings>().quality > 0) return;
    System<Settings>().SetInt("BatteryEco", 1);
    ApplyFrameCap();
}

} // namespace

RaceState::~RaceState() {
    // A finished race has put the scale back in HearCompleted, and one that never started has no
    // listener that could have changed it.
    if (World::IsRunning() && IsStarted() && !IsFinished()) SetTimeScale(1);
}

void RaceState::OnStateStarted() {
    // The listeners come before StartRace and OnRaceStarted, so that nothing raised by either is
    // missed here.
    m_scene.model.OnRaceResult.Add(*this, [this](const RaceResult& result) { HearResult(result); });
    m_scene.model.OnRaceCompleted.Add(*this, [this] { HearCompleted(); });
    EventService& events = System<EventService>();
    events.AddListener(*this, &RaceState::HearNext);
    events.AddListener(*this, &RaceState::HearNextFinished);
    events.AddListener(*this, &RaceState::HearLastMeters);
    events.AddListener(*this, &RaceState::HearTurnOffGridCam);
    m_scene.model.StartRace();
    EventService::Raise(OnRaceStarted{});
    RecordRaceStart();
    SparePower();
}

void RaceState::Update(float delta) {
    if (m_scene.model.IsPaused()) return;
    if (m_scene.model.IsReady) m_scene.model.Update(delta);
    m_scene.cars.ApplyPositions(delta);
    // The pause returns above, so this time stands still with the race.
    if (m_timeAtFlag && (*m_timeAtFlag -= delta) <= 0) GoToResults();
}

void RaceState::SetFastForward(bool value) {
    m_scene.model.isFastForward = value;
    SetTimeScale(value ? static_cast<float>(m_scene.model.tuning.FrameSkip) : 1);
}

void RaceState::HearNext(const OnNextButtonPressed&) {
    ++m_scene.model.statistics.autoRaceTimesUsed;
    SetFastForward(true);
    EventService::Raise(OnNextButtonConfirmed{true});
}

// He lets go of the button.
void RaceState::HearNextFinished(const OnNextFinished&) { SetFastForward(false); }

void RaceState::HearLastMeters(const OnLastMetersReached&) {
    SetFastForward(false);
    EventService::Raise(OnNextButtonConfirmed{false});
}

void RaceState::HearResult(const RaceResult& result) {
    ++m_finishedCars;
    if (!m_scene.model.race.IsPlayers(result.CarIndex)) return;
    const auto& playerCars = m_scene.model.race.playerCars;
    // Entries of -1 are not waited for: with playerCars {4, -1} the sum is 2 - 1 = 1, and the
    // result of car 4 alone starts the time.
    if (++m_finishedPlayerCars == std::ssize(playerCars) - std::ranges::count(playerCars, -1)) {
        m_timeAtFlag = kTimeAtFlag;
        m_scene.model.isAtFlag = true;
    }
}

// Whoever has seen his own cars finish needn't wait for the others.
void RaceState::GoToResults() {
    // Without the reset, a later Update would find the time still below zero and come here again.
    m_timeAtFlag.reset();
    m_scene.model.isAtFlag = false;
    EventService::Raise(OnFocusCarFinished{m_finishedCars});
    m_scene.model.SkipRace();
}

void RaceState::HearCompleted() {
    SetFastForward(false);
    EventService::Raise(OnNextFinished{});
    EventService::Raise(OnRaceCompleted{});
    Complete();
}

} // namespace torvane
