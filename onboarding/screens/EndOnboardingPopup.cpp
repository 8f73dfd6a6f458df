#include "onboarding/screens/EndOnboardingPopup.h"

#include "analytics/GameNotificationsFactory.h"
#include "analytics/GameNotificationsManager.h"
#include "engine/scene/ComponentClass.h"
#include "player/account/AccountPopups.h"
#include "player/record/UserService.h"
#include "shop/rules/PackToShow.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/PopupScheduler.h"

namespace torvane {

COMPONENT(EndOnboardingPopup)

void EndOnboardingPopup::Init() {
    confirmButton->SetListener(*this, [] {
        System<PopupScheduler>().SetPopupDate(SignIn::kLayout);
        System<OfferAttention>().isWanted = true;
        System<UserService>().IncrementTutorialStep();
        if (auto* tabs = FindSystem<BottomPanelController>()) tabs->OnHqClicked(true);
        System<PopupController>().AddPopupFirst(SignIn{.hasToDecide = true});
        System<PopupController>().ExitPopup();
    });
    System<GameNotificationsManager>().CancelNotification(GameNotificationsFactory::CreateOnboardingHookNotification());
}

} // namespace torvane
