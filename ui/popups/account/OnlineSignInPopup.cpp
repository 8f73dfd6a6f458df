/*
 * Offers the ways to sign in and hands the chosen one to the tasks in ExternalSignIn. The order
 * decides whether the player wants a lost team back or signs in with the present one, and with
 * that the texts, the buttons and the task. While a task runs the accounts are hidden and the
 * popup can't be left; the task then replaces the popup or restarts the game.
 */
#include "ui/popups/account/OnlineSignInPopup.h"

#include "backend/client/MSCallHelper.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "core/boot/IdleManager.h"
#include "engine/device/RemoteConfiguration.h"
#include "engine/device/SystemActions.h"
#include "engine/scene/ComponentClass.h"
#include "player/account/FirstRunHandOver.h"
#include "ui/common/SupportMail.h"
#include "ui/common/popups/PopupController.h"
#include "ui/popups/account/AccountNotices.h"
#include "ui/popups/account/ExternalSignIn.h"
#include "ui/popups/account/TeamNamePopup.h"

namespace torvane {

COMPONENT(OnlineSignInPopup)

void OnlineSignInPopup::Show(const OnlineSignIn& order) {
    // Handed on as the request that opens this popup again after a notice.
    m_order = order;
    // The texts share this prefix: a retrieval takes its kind from
    // "Settings.RetrieveAccount.Kind".
    const std::string texts = order.isRetrieval ? "Settings.RetrieveAccount" : "OnlineSignInPopup.Title";
    title->SetKey(texts);
    kind->SetKey(texts + ".Kind");
    mainText->SetKey(texts + ".MainText");
    // Undoes the loading state that an earlier sign-in may have left.
    ShowLoading(false);

    storeGamesSignIn->SetListener(*this, [this] { SignIn(AuthenticationState::StoreGames); });
    socialNetworkSignIn->SetListener(*this, [this] { SignIn(AuthenticationState::SocialNetwork); });
    guestSignIn->SetListener(*this, [this] { OpenInPlaceOf(*this, TeamNaming{}); });
    copyAccount->SetListener(*this, [this] {
        ShowLoading(true);
        Forget(CopyTestAccount());
    });
    const bool hasPreparedTeam = System<RemoteConfiguration>().GetBool("CanSkipTuto");
    // The social network is offered only for a retrieval and the guest's way only without one; the
    // store's button isn't switched here.
    socialNetworkSignIn->Object().SetActive(order.isRetrieval);
    guestSignIn->Object().SetActive(!order.isRetrieval);
    copyAccount->Object().SetActive(order.isRetrieval && hasPreparedTeam);
    retrievalMail->Object().SetActive(order.isRetrieval && System<SystemActions>().CanSendMail());
}

// Until there is an answer the popup can't be left.
void OnlineSignInPopup::ShowLoading(bool isLoading) {
    accounts->SetActive(!isLoading);
    loadingSign->SetActive(isLoading);
    isClosedByBackKey = !isLoading;
    System<PopupController>().EnableQuitButton(!isLoading);
}

void OnlineSignInPopup::SignIn(AuthenticationState category) {
    ShowLoading(true);
    Forget(m_order.isRetrieval ? RetrieveTeam(category, *this, m_order) : SignInWith(category, *this, m_order));
}

Task<> OnlineSignInPopup::CopyTestAccount() {
    bool isCopied = false;
    // The copy goes to the id of the signed-in device, so without a sign-in it isn't tried.
    if (co_await SignInWithDevice()) {
        const auto answer = co_await MSCallHelper::SecureRequest(PlayerDataMicroserviceClient::CopyBMBAccount(
            System<RemoteConfiguration>().GetString("SkipTutoID"), std::to_string(System<BackendClient>().PlayerId())));
        // From here on the device has that team.
        isCopied = answer && (co_await System<FirstRunHandOver>().ReturnToOlderTeam()).value_or(false);
    }
    // Neither notice gets a next popup, so the button of both restarts the game. After
    // "CopySuccess" the back key doesn't close it either.
    if (Exists() && IsActive()) OpenInPlaceOf(*this, ThirdPartyAuth{isCopied ? "CopySuccess" : "CopyError"});
}

void OnlineSignInPopup::SendAccountRetrievalMail() {
    Log::Information("Opening I already have an account mail");
    const std::string address = SupportAddress();
    // Comes before the mail opens, as the player may leave the game to write it.
    System<IdleManager>().DisableNextReset();
    Forget(System<SystemActions>().ComposeMail(
        address, "Retrieve Torvane account",
        "Player ID : " + System<UserService>().User.PlayerId +
            "\n\nHello,\n\nI would like to retrieve my existing Torvane account.\n\nBest Regards"));
}

} // namespace torvane
