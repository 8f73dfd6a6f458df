/*
 * Opens the quit confirmation on the back key, once the main tutorial is done.
 */
#include "ui/shell/BackKeyQuits.h"

#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/BackKey.h"
#include "ui/common/HomeStage.h"
#include "ui/common/popups/PopupController.h"
#include "ui/shell/QuitGameConfirmationPopup.h"

namespace torvane {

COMPONENT(BackKeyQuits)

void BackKeyQuits::OnFrame() {
    if (!World::Current().input.WentDown(Key::Escape) || !System<PlayerStatus>().IsMainTutorialDone()) return;
    // Take is asked last, so a press isn't taken while the home stage is not on a tab.
    if (System<HomeStage>().IsOnTab() && System<BackKey>().Take())
        System<PopupController>().Open(QuitGameConfirmation{});
}

} // namespace torvane
