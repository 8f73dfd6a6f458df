/*
 * When the scene starts in offline mode, it signs this device in and saves the first run under the
 * backend's player id, without holding up the scene.
 */
#include "app/boot/RaceStarter.h"

#include "backend/client/BackendContentService.h"
#include "engine/device/DeviceInfo.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "player/saving/PlayerSaver.h"

namespace torvane {

COMPONENT(RaceStarter)

namespace {

// The flags change only after the save, so a step that throws leaves the game offline and the
// first run unmarked.
Task<> KeepFirstRun() {
    World& world = World::Current();
    BackendClient& backend = world.System<BackendClient>();
    co_await backend.Initialize();
    co_await backend.SignInWithDevice(world.System<DeviceInfo>().deviceId);
    co_await world.System<PlayerSaver>().SaveFirstRun(std::to_string(backend.PlayerId()));
    world.System<BackendContentService>().OfflineMode = false;
    world.System<Settings>().SetInt("OnboardingDone", 1);
}

} // namespace

void RaceStarter::OnStarted() {
    if (World::Current().System<BackendContentService>().OfflineMode) Forget(KeepFirstRun());
}

} // namespace torvane
