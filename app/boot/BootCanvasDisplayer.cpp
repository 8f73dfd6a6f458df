#include "app/boot/BootCanvasDisplayer.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameNotificationsFactory.h"
#include "analytics/GameNotificationsManager.h"
#include "app/load/Realm.h"
#include "core/audio/SoundManager.h"
#include "core/boot/BootEvents.h"
#include "core/events/EventService.h"
#include "core/services/PlayerStatus.h"
#include "core/time/GameClock.h"
#include "engine/base/Texts.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/SystemActions.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "player/record/UserService.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(BootCanvasDisplayer)

void BootCanvasDisplayer::Init() {
    acceptButton->SetListener(*this, [this] { Accept(); });
    iAlreadyHaveAnAccount->SetListener(*this, [this] { OpenSignInPopup(); });
    versionNumber->SetText(GetVersionNumber());
    debugPlayerId->SetText(World::Current().System<PlayerStatus>().playerId);
}

std::string BootCanvasDisplayer::GetVersionNumber() const {
    World& world = World::Current();
    return world.System<DeviceInfo>().version + Realm::Mark(world.System<Settings>().GetString("pid"));
}

void BootCanvasDisplayer::Accept() {
    World& world = World::Current();
    world.System<AnalyticsService>().RecordEvent("tuto_ACCEPT_TERMS");
    PopupController::Instance().ExitPopup();
    if (world.scenes.IsLoaded("Boot")) world.scenes.Unload("Boot");
    EventService::Instance().TriggerEvent(OnTutoUIConfirmation{});
    UserService& player = world.System<UserService>();
    if (player.User.TutoState == TutorialState::FIRSTRACE_WELCOME) player.IncrementTutorialStep();
    world.System<GameNotificationsManager>().ScheduleNotification(
        GameNotificationsFactory::CreateOnboardingHookNotification(),
        world.System<GameClock>().GetTime() + std::chrono::minutes(20));
    Settings& settings = world.System<Settings>();
    for (const char* key : {"FirstTimeInTheShop", "FirstTimeInRaceSelection", "ShouldScrollToDailyOffer"}) {
        settings.SetInt(key, 1);
    }
}

void BootCanvasDisplayer::OpenSignInPopup() {
    PopupController::Instance().Open("OnlineSignInPopup");
    PopupController::Instance().SetCanvasInFrontOfLoadingScreen();
}

void BootCanvasDisplayer::OpenAddress(const char* key) {
    World& world = World::Current();
    world.System<SystemActions>().OpenAddress(world.System<Texts>().Get(key));
    if (SoundManager* sounds = SoundManager::Instance()) sounds->PlaySound("Card_Select", 0.7f);
}

} // namespace torvane
