/*
 * Shows the rewards for signing in and leads on to the store's account or to naming the team as a
 * guest. In the first run it starts saving the team as soon as it opens, and both buttons stay off
 * until the outcome is known. If the device turns out to have an older team, either button just
 * restarts the game with that one.
 */
#include "ui/popups/account/SignInPopup.h"

#include "backend/client/BackendContentService.h"
#include "cards/rules/SignInRewards.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Log.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "player/account/FirstRunHandOver.h"
#include "ui/common/Pictures.h"
#include "ui/common/PriceText.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/PopupScheduler.h"
#include "ui/popups/account/AccountNotices.h"
#include "ui/popups/account/ExternalSignIn.h"
#include "ui/popups/account/TeamNamePopup.h"

namespace torvane {

COMPONENT(SignInPopup)

void SignInPopup::Show(const SignIn& order) {
    using enum AuthenticationState;
    // With an outside account in use there is nothing to offer, so the popup closes before
    // anything is filled in.
    const AuthenticationState state = System<BackendAuthenticationService>().GetFavoriteAuthentication();
    if (state == SocialNetwork || state == StoreGames) {
        Log::Warning(Format("OnlineSignInPopup warning: popup opened whereas player is logged in ({0}). Closing Popup.",
                            EnumName(state)));
        // Only guests are asked for a name.
        System<Settings>().SetInt(SignIn::kWaitsForName, 0);
        return System<PopupController>().ClosePopup();
    }
    m_order = order;
    // The same popup may be shown again, so the last outcome must not linger.
    m_hasOlderTeam = false;
    const bool isFirstRun = System<BackendContentService>().OfflineMode;
    // The first run leaves no way round the choice: the guest's button appears and the quit button
    // goes.
    if (isFirstRun) m_order.hasToDecide = true;
    cashRewardText->SetText(AmountText(Currency::Cash(SignInRewards::kCash)));
    creditsRewardText->SetText(AmountText(Currency::Credits(SignInRewards::kCredits)));
    mainImage->picture = BoosterPicture(SignInRewards::kBooster);
    confirmButton->SetListener(*this, [this] { OnlineSignIn(); });
    guestSignIn->SetListener(*this, [this] { GuestSignIn(); });
    guestSignIn->Object().SetActive(m_order.hasToDecide);
    System<PopupController>().EnableQuitButton(!m_order.hasToDecide);
    System<PopupScheduler>().SetPopupDate(SignIn::kLayout);
    // Off in the first run until KeepTeam has finished, since the buttons act on m_hasOlderTeam.
    EnableButtons(!isFirstRun);
    if (isFirstRun) Forget(KeepTeam());
}

Task<> SignInPopup::KeepTeam() {
    const auto outcome = co_await System<FirstRunHandOver>().Run();
    if (!Exists() || !IsActive()) co_return;
    if (outcome == FirstRunHandOver::Outcome::NoAnswer) {
        // The notice carries m_order, so its button opens this popup again and the saving is tried
        // once more.
        co_return OpenInPlaceOf(*this, LostInternetConnexion{m_order});
    }
    m_hasOlderTeam = outcome == FirstRunHandOver::Outcome::HasOlderTeam;
    EnableButtons(true);
}

void SignInPopup::EnableButtons(bool enable) { confirmButton->isInteractable = guestSignIn->isInteractable = enable; }

void SignInPopup::OnlineSignIn() {
    // Nothing is linked here, because the new team is dropped in favour of the older one.
    if (m_hasOlderTeam) return RestartWithNamedTeam();
    EnableButtons(false);
    // The player can't quit while SignInWith is under way, as it still needs the popup to show its
    // outcome.
    System<PopupController>().EnableQuitButton(false);
    Forget(SignInWith(AuthenticationState::StoreGames, *this, m_order));
}

void SignInPopup::GuestSignIn() {
    if (m_hasOlderTeam) return RestartWithNamedTeam();
    // The name comes first and the restart after it; TeamNamePopup::Leave sees to that.
    OpenInPlaceOf(*this, TeamNaming{.restartsAfterName = true});
}

} // namespace torvane
