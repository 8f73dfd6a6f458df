/*
 * Fills in the boot screen and leads a new player past the terms. Init connects the buttons and
 * writes version and player id, so it has to run before either button can answer. ShowTerms swaps
 * the intro for the terms, and Accept starts the analytics, takes the boot scene away and moves
 * the tutorial on.
 */
#include "app/boot/BootCanvasDisplayer.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameNotificationsFactory.h"
#include "analytics/GameNotificationsManager.h"
#include "app/load/Realm.h"
#include "core/audio/SoundManager.h"
#include "core/boot/BootEvents.h"
#include "core/events/EventService.h"
#include "core/time/GameClock.h"
#include "engine/base/Texts.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/SystemActions.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "player/account/AccountPopups.h"
#include "player/account/BackendAuthenticationService.h"
#include "player/record/UserService.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(BootCanvasDisplayer)

void BootCanvasDisplayer::Init() {
    acceptButton->SetListener(*this, [this] { Accept(); });
    iAlreadyHaveAnAccount->SetListener(*this, [this] { OpenSignInPopup(); });
    versionNumber->SetText(GetVersionNumber());
    debugPlayerId->SetText(System<BackendAuthenticationService>().GetUserId());
}

void BootCanvasDisplayer::ShowTerms() {
    introCg->alpha = 0;
    // Being invisible doesn't stop a group from taking touches, so the intro gives them up
    // explicitly; otherwise it could catch those meant for the terms.
    introCg->isInteractable = introCg->blocksTouches = false;
    FadeTo(*launchRaceCg, 1, 1);
    launchRaceCg->isInteractable = launchRaceCg->blocksTouches = true;
    EnablePoliciesText(true);
}

std::string BootCanvasDisplayer::GetVersionNumber() const {
    return System<DeviceInfo>().version + Realm::Mark(System<Settings>().GetString("pid"));
}

void BootCanvasDisplayer::Accept() {
    World& world = World::Current();
    AnalyticsService& analytics = System<AnalyticsService>();
    analytics.RecordEvent("tuto_ACCEPT_TERMS");
    // Nothing goes out before.
    Forget(analytics.InitializeAnalytics());
    System<PopupController>().ExitPopup();
    // The boot scene may have been unloaded already, so it is asked for first.
    if (world.scenes.IsLoaded("Boot")) world.scenes.Unload("Boot");
    EventService::Raise(OnTutoUIConfirmation{});
    UserService& player = System<UserService>();
    // Only this one step is left here; a player at another step keeps it.
    if (player.User.TutoState == TutorialState::FIRSTRACE_WELCOME) player.IncrementTutorialStep();
    System<GameNotificationsManager>().ScheduleNotification(
        GameNotificationsFactory::CreateOnboardingHookNotification(), Now() + std::chrono::minutes(20));
    Settings& settings = System<Settings>();
    for (const char* key : {"FirstTimeInTheShop", "FirstTimeInRaceSelection", "ShouldScrollToDailyOffer"}) {
        settings.SetInt(key, 1);
    }
}

void BootCanvasDisplayer::OpenSignInPopup() {
    System<PopupController>().Open(OnlineSignIn{.isRetrieval = true});
    // Follows Open, so that the popup just opened is the one brought in front of the loading
    // screen.
    System<PopupController>().SetCanvasInFrontOfLoadingScreen();
}

void BootCanvasDisplayer::OpenAddress(const char* key) {
    // The key names a text, not an address: the address is looked up in the texts and can
    // therefore differ by language.
    System<SystemActions>().OpenAddress(System<Texts>().Get(key));
    System<SoundManager>().PlaySound("Card_Select", 0.7f);
}

} // namespace torvane
