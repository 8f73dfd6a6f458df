/*
 * Opens the question about quitting when the back key goes down on a main screen that has been on
 * top for two frames running. Popups, the menu, cameras that are held off, a held stage and the
 * listed screens above can each keep it from being on top.
 */
#include "ui/common/home/BackKeyQuits.h"

#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/Camera.h"
#include "ui/common/StageHold.h"
#include "ui/common/home/MainMenuController.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/QuitGameConfirmationPopup.h"

namespace torvane {

COMPONENT(BackKeyQuits)

bool BackKeyQuits::IsOnTop() const {
    // An empty reference doesn't count as showing.
    const auto shows = [](const Ref<SceneObject>& screen) { return screen && screen->IsActive(); };
    const PopupController* popups = FindSystem<PopupController>();
    const MainMenuController* menu = FindSystem<MainMenuController>();
    // A menu or popup controller that doesn't exist is no obstacle.
    return (!menu || menu->IsShown()) && (!popups || popups->OpenedPanel().empty()) && !SceneCamerasOff::IsHeld() &&
           !StageHold::IsHeld() && std::ranges::none_of(screensAbove, shows);
}

void BackKeyQuits::OnFrame() {
    World& world = World::Current();
    const bool isOnTop = IsOnTop();
    // The exchange stands on the left so that it runs in each frame; behind `isOnTop &&` it would
    // be skipped while something lies above, and the old value would stay. When a popup closes at
    // this very key press, the last frame's value is false and nothing is asked.
    const bool canAsk = std::exchange(m_wasOnTop, isOnTop) && isOnTop;
    if (!canAsk || !world.input.WentDown(Key::Escape) || !System<PlayerStatus>().IsMainTutorialDone()) return;
    System<PopupController>().Open(QuitGameConfirmation{});
}

} // namespace torvane
