#pragma once
#include "engine/ui/InterfaceFixture.h"
#include "player/PlayerFixture.h"
#include "ui/common/HomeStage.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

// For tests of screens: the game of PlayerTest with its popups, played by taps. The player has loaded and arrived; who
// needs another one changes `backend` and calls Start again.
class ScreenTest : public PlayerTest, protected InterfaceAccess {
protected:
    ScreenTest() {
        world.screen.Resize({1126, 2000});
        Copy(*System<Resources>().Load<Template>("Prefabs/Configuration"));
        Copy(*System<Resources>().Load<Template>("Prefabs/UI/Popups/PopupController"));
        HomeStage& stage = System<HomeStage>();
        stage.home = stage.homeView = world.scenes.Active().Create("Home").Add<CanvasGroup>();
        Start();
        Arrive();
    }
};

} // namespace torvane
