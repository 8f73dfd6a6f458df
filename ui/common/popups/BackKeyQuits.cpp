/*
 * Asks whether to quit when Escape goes down while nothing lies over this screen. The question is
 * opened as a popup, and only after the main tutorial.
 */
#include "ui/common/popups/BackKeyQuits.h"

#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/Camera.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/QuitGameConfirmationPopup.h"

namespace torvane {

COMPONENT(BackKeyQuits)

bool BackKeyQuits::IsOnTop() const {
    const auto shows = [](const Ref<SceneObject>& screen) { return screen && screen->IsActive(); };
    // A screen that is opened by itself has no popups.
    return PopupController::Exists() && PopupController::Instance().OpenedPanel().empty() &&
           !SceneCamerasOff::IsHeld() && std::ranges::none_of(screensAbove, shows);
}

void BackKeyQuits::OnFrame() {
    World& world = World::Current();
    const bool isOnTop = IsOnTop();
    // It has to have been on top in the last frame too: the press that closes a popup could
    // otherwise ask to quit as well.
    const bool canAsk = std::exchange(m_wasOnTop, isOnTop) && isOnTop;
    if (!canAsk || !world.input.WentDown(Key::Escape) || !world.System<PlayerStatus>().IsMainTutorialDone()) return;
    PopupController::Instance().Open(QuitGameConfirmation{});
}

} // namespace torvane
