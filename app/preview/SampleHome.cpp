/*
 * Starts a sample game on a screen of the given size and brings the player home, returning only
 * when the scene change is over.
 */
#include "app/preview/SampleHome.h"

#include "core/scenes/ChangeScene.h"
#include "engine/ui/ScriptedPlayer.h"

namespace torvane {

SampleHome::SampleHome(Vector2 screen, const std::string& language) : SampleGame(language) {
    world.screen.Resize(screen);
    ComeHome();
}

void SampleHome::ComeHome() {
    System<ChangeScene>().GoHome(false);
    ScriptedPlayer().WaitUntil([] { return !System<ChangeScene>().IsLoading(); }, "the home", 30);
    world.AdvanceFor(1);
}

} // namespace torvane
