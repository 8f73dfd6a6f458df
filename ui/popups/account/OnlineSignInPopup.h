#pragma once
#include "engine/scene/SceneObject.h"
#include "player/account/AccountPopups.h"
#include "player/account/BackendAuthenticationService.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// Lets the player choose the account that he has elsewhere. Nothing changes before one was found.
class OnlineSignInPopup : public PopupFor<OnlineSignIn> {
public:
    void Show(const OnlineSignIn& order) override;
    // Asks the game's makers to find a team whose account is lost.
    void SendAccountRetrievalMail();

    Ref<Label> kind;
    Ref<SceneObject> accounts;
    Ref<Button> socialNetworkSignIn;
    Ref<Button> storeGamesSignIn;
    Ref<Button> guestSignIn;
    // For staff: begins with a team that was prepared for them.
    Ref<Button> copyAccount;
    Ref<Button> retrievalMail;
    Ref<SceneObject> loadingSign;
    DERIVED_MEMBERS(PopupInfo, kind, accounts, socialNetworkSignIn, storeGamesSignIn, guestSignIn, copyAccount,
                    retrievalMail, loadingSign)
    OPERATIONS(SendAccountRetrievalMail)

private:
    void ShowLoading(bool isLoading);
    void SignIn(AuthenticationState category);
    Task<> CopyTestAccount();

    OnlineSignIn m_order;
};

} // namespace torvane
