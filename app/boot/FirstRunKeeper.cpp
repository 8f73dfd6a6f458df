/*
 * When the scene starts offline with the main tutorial done, it hands the first run over in the
 * background, and restarts the game if the outcome is that an older team exists.
 */
#include "app/boot/FirstRunKeeper.h"

#include "backend/client/BackendContentService.h"
#include "core/boot/IdleManager.h"
#include "engine/scene/ComponentClass.h"
#include "player/account/FirstRunHandOver.h"

namespace torvane {

COMPONENT(FirstRunKeeper)

namespace {

Task<> KeepFirstRun() {
    const auto outcome = co_await System<FirstRunHandOver>().Run();
    if (outcome == FirstRunHandOver::Outcome::HasOlderTeam) System<IdleManager>().RestartApp();
}

} // namespace

void FirstRunKeeper::OnStarted() {
    const bool isTutorialDone = System<UserService>().User.IsMainTutorialDone();
    if (System<BackendContentService>().OfflineMode && isTutorialDone) Forget(KeepFirstRun());
}

} // namespace torvane
