/*
 * Ends the onboarding: its button moves the tutorial on by one step and leads to the sign-in
 * popup, while the onboarding notification is cancelled as soon as the popup is filled.
 */
#include "ui/common/popups/EndOnboardingPopup.h"

#include "analytics/GameNotificationsFactory.h"
#include "analytics/GameNotificationsManager.h"
#include "engine/scene/ComponentClass.h"
#include "player/record/UserService.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/PopupScheduler.h"

namespace torvane {

COMPONENT(EndOnboardingPopup)

void EndOnboardingPopup::Init() {
    World& world = World::Current();
    confirmButton->SetListener(*this, [&world] {
        constexpr const char* kSignIn = "SignInPopup";
        world.System<PopupScheduler>().SetPopupDate(kSignIn);
        world.System<UserService>().IncrementTutorialStep();
        // Queued before the exit, because closing goes on with the queue and would otherwise do so
        // without it.
        PopupController::Instance().AddPopupToQueue(kSignIn);
        PopupController::Instance().ExitPopup();
    });
    world.System<GameNotificationsManager>().CancelNotification(
        GameNotificationsFactory::CreateOnboardingHookNotification());
}

} // namespace torvane
