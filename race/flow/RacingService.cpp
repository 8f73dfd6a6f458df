/*
 * Builds the queue of phases and drives it, with fixed steps going to Update and frames to
 * LateUpdate. OnCreated has to fill m_scene first, because the phases made in OnStarted are given
 * a reference to it. Without participants m_states stays empty, and steps and frames move no
 * phase. The clock's scale for slow motion is led from here too, and leaving the scene sets it
 * back to 1.
 */
#include "race/flow/RacingService.h"

#include "core/audio/SoundManager.h"
#include "core/util/FrameCap.h"
#include "engine/device/SystemActions.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/Tween.h"
#include "race/flow/CountdownState.h"
#include "race/flow/EndRaceState.h"
#include "race/flow/FreePracticeState.h"
#include "race/flow/GarageState.h"
#include "race/flow/PracticeRunsState.h"
#include "race/flow/RaceState.h"
#include "race/model/FrameRecord.h"

namespace torvane {

COMPONENT(RacingService)

void RacingService::OnCreated() {
    World& world = World::Current();
    ApplyFrameCap();
    System<SystemActions>().KeepScreenAwake(true);
    RaceModel& model = System<RaceModel>();
    // The whole record is replaced, so nothing from an earlier scene stays in it.
    System<FrameRecord>() = {.SceneBegin = world.clock.Time()};
    m_scene.emplace(RaceScene{model, *cars, *racingCamera});
    System<EventService>().AddListener(*this, &RacingService::HearStartGrid);
    System<EventService>().AddListener(*this, &RacingService::HearSlowMotion);
}

void RacingService::OnStarted() {
    // Opened by itself, the scene shows its circuit.
    if (m_scene->model.Participants.empty()) return;
    std::deque<std::unique_ptr<State>> states;
    if (System<PlayerModel>().IsPracticing()) {
        states.push_back(std::make_unique<PracticeRunsState>(*m_scene));
    } else {
        states.push_back(std::make_unique<FreePracticeState>(*m_scene));
        states.push_back(std::make_unique<GarageState>(*m_scene));
        states.push_back(std::make_unique<CountdownState>(*m_scene));
        states.push_back(std::make_unique<RaceState>(*m_scene));
        states.push_back(std::make_unique<EndRaceState>(*m_scene));
    }
    m_states.emplace(std::move(states));
    EventService::Raise(OnRacingSceneLoaded{});
}

void RacingService::OnFixedStep() {
    if (m_states) m_states->Update(static_cast<float>(Clock::kFixedStep));
}

void RacingService::OnLateFrame() {
    const Clock& clock = World::Current().clock;
    const RacingState phase = System<RaceModel>().phase;
    // This relies on the order of the enumerators: GARAGE itself is recorded, ENDRACE no longer.
    // The time is unscaled, so slow motion and fast races don't distort it.
    if (phase >= RacingState::GARAGE && phase < RacingState::ENDRACE) {
        System<FrameRecord>().RecordCurrentFrame(clock.UnscaledFrameTime());
    }
    if (m_states) m_states->LateUpdate(clock.FrameTime());
}

void RacingService::SetTimeScale(float scale) {
    // A slow motion still under way would otherwise write its own scale over the new one.
    KillTweens(*this);
    World::Current().clock.SetTimeScale(scale);
}

void RacingService::HearSlowMotion(const OnSlowMotion& event) {
    // The jump to the first scale also ends an earlier slow motion, and the tween then starts from
    // the scale just set. It runs unscaled because it changes the very scale that would otherwise
    // stretch its own duration.
    SetTimeScale(event.originScale);
    Clock& clock = World::Current().clock;
    TweenTo<float>(
        *this, [&clock] { return clock.TimeScale(); }, [&clock](float scale) { clock.SetTimeScale(scale); },
        event.targetScale, event.time)
        .SetEase(Ease::Linear)
        .SetUnscaled();
}

// The results silence the engines; a race that is left before them does it here.
void RacingService::OnDestroyed() {
    if (auto* sounds = FindSystem<SoundManager>()) sounds->StopSound("InRace");
    SetTimeScale(1);
    // The phases go before the model is reset, since they work on it through m_scene.
    m_states.reset();
    System<RaceModel>().Reset(true);
}

} // namespace torvane
