/*
 * Brings a player home without the start screens and back there after each restart. The
 * constructor loads the game, fills his record and goes home; later calls end in AwaitHome, which
 * settles the screen again.
 */
#include "app/preview/PlayerAtHome.h"

#include "app/preview/QuickStart.h"
#include "core/scenes/ChangeScene.h"
#include "engine/ui/ScriptedPlayer.h"
#include "ui/common/popups/PopupScheduler.h"

namespace torvane {

PlayerAtHome::PlayerAtHome(const Options& options)
    : Phone({.size = options.size, .language = options.language, .firstScene = ""}), m_options(options) {
    LoadGame();
    PassLessons();
    options.isBeginner ? GiveFirstTeam() : CollectSamples();
    ComeHome();
}

void PlayerAtHome::ComeHome() {
    System<ChangeScene>().GoHome(false);
    AwaitHome();
}

void PlayerAtHome::AwaitHome() {
    ScriptedPlayer player;
    player.WaitUntil([this] { return world.scenes.IsLoaded("MainView_Extend") && !System<ChangeScene>().IsLoading(); },
                     "the home", 30);
    System<PopupScheduler>().areOffersSilent = true;
    if (!m_options.celebrates) world.FindObject("Celebrations")->SetActive(false);
    world.AdvanceFor(1);
    // After the second and the third race the curtain tells a story, until he has read it.
    player.TryPress("Return");
}

void PlayerAtHome::BeginAnew(bool isProper, std::chrono::hours away) {
    // Read before the restart, which takes the old world and its clock away.
    const DateTime next = world.clock.UtcNow() + away;
    if (isProper) program->Close();
    Start(next);
    AwaitHome();
}

void PlayerAtHome::ComeBack(std::chrono::hours away) {
    world.SetFocus(false);
    // The three minutes are added even to a stay of no hours, so that time passes in the
    // background in any case.
    world.clock.SetUtcNow(world.clock.UtcNow() + away + std::chrono::minutes{3});
    world.SetFocus(true);
    // The restart must have begun first, or AwaitHome would find the old home still standing and
    // return at once.
    ScriptedPlayer().WaitUntil([] { return System<ChangeScene>().IsLoading(); }, "the restart");
    AwaitHome();
}

} // namespace torvane
