#include "ui/common/home/IdleCameraPathing.h"

#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/Camera.h"
#include "ui/common/StageHold.h"
#include "ui/common/home/MainMenuController.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(IdleCameraPathing, "Timeline")

bool IdleCameraPathing::IsWaking() { return System<Waking>().byTouch; }

// Whatever covers the scene or has the stage keeps the film from starting, and so does a screen that has put the home's
// interface away.
bool IdleCameraPathing::MayIdle() const {
    const auto* menu = FindSystem<MainMenuController>();
    return (!menu || menu->IsShown()) && System<PlayerStatus>().IsMainTutorialDone() && !StageHold::IsHeld() &&
           !SceneCamerasOff::IsHeld() && System<PopupController>().OpenedPanel().empty();
}

void IdleCameraPathing::OnFrame() {
    const std::vector<Touch>& touches = World::Current().input.Touches();
    const bool isTouched = !touches.empty();
    Waking& waking = System<Waking>();
    if (isTouched && m_isPlaying) waking.byTouch = true;
    if (std::ranges::all_of(touches, [](const Touch& touch) { return touch.phase == Touch::Phase::Ended; })) {
        waking.byTouch = false;
    }
    if (isTouched || !MayIdle()) return StopIdle();
    m_idleTimer += World::Current().clock.FrameTime();
    if (m_idleTimer > startIdlingTime) StartIdle();
}

void IdleCameraPathing::StartIdle() {
    if (std::exchange(m_isPlaying, true)) return;
    ShowCameras(true);
    Object().Get<Timeline>()->Play();
}

void IdleCameraPathing::StopIdle() {
    m_idleTimer = 0;
    if (!std::exchange(m_isPlaying, false)) return;
    Object().Get<Timeline>()->Stop();
    ShowCameras(false);
}

void IdleCameraPathing::ShowCameras(bool areShown) {
    for (const Ref<DollyCamera>& camera : splineIdles) {
        if (!camera) continue;
        camera->pathPosition = 0;
        camera->Object().SetActive(areShown);
    }
}

void IdleCameraPathing::OnDisabled() {
    StopIdle();
    System<Waking>().byTouch = false;
}

} // namespace torvane
