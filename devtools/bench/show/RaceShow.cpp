/*
 * Opens the circuit, lets the derived class place its cars, and then moves the shown cars by the
 * seconds that Step returns. The flag set at the end of Open holds back the frame methods until
 * everything they use is there.
 */
#include "devtools/bench/show/RaceShow.h"

#include "devtools/bench/show/OpenCircuit.h"
#include "race/model/RaceModel.h"
#include "race/model/RacingContentLoader.h"
#include "race/view/cameras/RacingCamera.h"
#include "race/view/cars/CarDisplay.h"

namespace torvane {

namespace {

template <class Event>
void Tell(const Event& event) {
    EventService::Raise(event);
}

} // namespace

Task<> RaceShow::Open() {
    co_await PrepareRacesAlone();
    co_await OpenCircuit(CircuitId());
    if (!Exists()) co_return;
    Begin();
    Tell(OnRacingSceneLoaded{});
    Tell(OnFreePracticeStateBegin{});
    ShowCars(0);
    // Copied after Begin, so that a drawing which reads the track as it starts finds it.
    m_drawings = Copy(*drawings);
    m_isShown = true;
}

// The view hears what it hears in a game until its cars race.
void RaceShow::ShowCars(int target) {
    System<CarDisplay>().Reset();
    Tell(OnQualifBegin{});
    Tell(OnQualifStartDisplay{});
    Tell(OnTurnOffSceneryCam{});
    Tell(OnRaceCountdownFinished{});
    Tell(OnStartGridSwitch{});
    System<RaceModel>().phase = RacingState::RACE;
    Tell(OnRaceStarted{});
    Tell(OnTurnOffGridCam{});
    Follow(target);
}

void RaceShow::Follow(int car) {
    m_currentTarget = car;
    Tell(OnTargetSwitch{car});
}

void RaceShow::OnFixedStep() {
    if (!m_isShown) return;
    // Fast showing takes more steps, not longer ones: 10 steps of 0.02 seconds make 0.2. The flag
    // is read again in each round, so a Step that clears it ends the batch.
    for (int i = 0; i < (m_next ? frameSkip : 1); ++i) System<CarDisplay>().ApplyPositions(Step());
}

void RaceShow::OnLateFrame() {
    if (!m_isShown) return;
    World& world = World::Current();
    if (world.input.WentDown(Key::Tab)) m_drawings->SetActive(!m_drawings->IsActive());
    System<RacingCamera>().UpdateCamera(world.clock.FrameTime());
}

} // namespace torvane
