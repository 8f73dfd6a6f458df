/*
 * Counts the time without touches in OnFrame and starts the film once it exceeds startIdlingTime;
 * a touch, or MayIdle turning false, stops it and sets the count back to zero. Each component
 * keeps its own timer and m_isPlaying, while the Film system carries the state that the static
 * IsPlaying and IsWaking answer from.
 */
#include "ui/common/home/IdleCameraPathing.h"

#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/HomeStage.h"

namespace torvane {

COMPONENT(IdleCameraPathing, "Timeline")

bool IdleCameraPathing::IsPlaying() { return System<Film>().isPlaying; }
bool IdleCameraPathing::IsWaking() { return System<Film>().isWaking; }

bool IdleCameraPathing::MayIdle() {
    return System<PlayerStatus>().IsMainTutorialDone() && !HomeStage::IsGuided() && System<HomeStage>().IsFree();
}

void IdleCameraPathing::OnFrame() {
    const std::vector<Touch>& touches = World::Current().input.Touches();
    const bool isTouched = !touches.empty();
    Film& film = System<Film>();
    // Must come before StopIdle below, which clears m_isPlaying: only a touch that finds the film
    // playing is a waking one.
    if (isTouched && m_isPlaying) film.isWaking = true;
    // True for no touches as well, so waking ends once the last finger is lifted.
    if (std::ranges::all_of(touches, [](const Touch& touch) { return touch.phase == Touch::Phase::Ended; })) {
        film.isWaking = false;
    }
    if (isTouched || !MayIdle()) return StopIdle();
    m_idleTimer += World::Current().clock.FrameTime();
    if (m_idleTimer > startIdlingTime) StartIdle();
}

void IdleCameraPathing::StartIdle() {
    if (std::exchange(m_isPlaying, true)) return;
    ShowFilm(true);
    Object().Get<Timeline>()->Play();
}

void IdleCameraPathing::StopIdle() {
    m_idleTimer = 0;
    if (!std::exchange(m_isPlaying, false)) return;
    Object().Get<Timeline>()->Stop();
    ShowFilm(false);
}

void IdleCameraPathing::ShowFilm(bool isShown) {
    System<Film>().isPlaying = isShown;
    for (const Ref<DollyCamera>& camera : splineIdles) {
        if (!camera) continue;
        camera->pathPosition = 0;
        camera->Object().SetActive(isShown);
    }
}

void IdleCameraPathing::OnDisabled() {
    StopIdle();
    System<Film>().isWaking = false;
}

} // namespace torvane
