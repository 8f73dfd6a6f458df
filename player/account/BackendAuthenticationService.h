#pragma once
#include "backend/client/OutsideAccount.h"
#include "engine/base/Contains.h"
#include "engine/device/OutsideSignIn.h"
#include "player/record/UserService.h"

namespace torvane {

// How the player is signed in; the favourite one where there are several.
enum class AuthenticationState { LoggedOut, Device, SocialNetwork, StoreGames };

// Signs the player in to the backend by his device, and ties his account to one that he has elsewhere, so that he finds
// his team again on another device. After a change of account the caller restarts the game, which loads it.
class BackendAuthenticationService {
public:
    Task<> Init();
    // The device's account is made when there is none.
    Task<> DeviceAuthentication();

    // Has the player log in elsewhere and asks whom that account leads to. Nothing changes yet. None when he has
    // cancelled or there is no clear answer.
    Task<std::optional<OutsideAccountOwner>> RetrieveExternalAccount(AuthenticationState category);
    // Ties the account that was retrieved to the player's own. False when nothing has changed.
    Task<bool> LinkExternalAccount(AuthenticationState category);
    // Takes the device to the team to which the retrieved account leads. What the old team has earned is saved first.
    // False when the player still has his old one.
    Task<bool> ChangeToExternalAccount(AuthenticationState category);
    // Unties the favourite account, after the player has logged in there once more. What has gone wrong; empty when
    // nothing has.
    Task<std::string> ExternalAccountLogOut();
    // Leaves nothing of the player, nor any way to him; the caller ends the program. False when he is still there.
    Task<bool> DeleteAccount();
    // Takes the device off its account; the next start makes a new one.
    Task<> ResetBackendPlayer();

    AuthenticationState CurrentState() const { return m_state; }
    AuthenticationState GetFavoriteAuthentication();
    // Whether the account is tied to one there, since whenever.
    bool HasSocialNetwork() const { return Contains(m_accounts, OutsideAccount::Kind::SocialNetwork); }
    std::string GetUserId() const;
    // The id of the account elsewhere where the player has logged in last, on earlier days too.
    std::string ThirdPartyAuthID() const;
    // Gives the team the player's name from elsewhere.
    void SyncExternalNameAndPhoto(AuthenticationState category);

private:
    Task<bool> OpenExternalLogin(AuthenticationState category);
    Task<> LoadOutsideAccounts();

    UserService& m_player = System<UserService>();
    AuthenticationState m_state = AuthenticationState::LoggedOut;
    std::vector<OutsideAccount::Kind> m_accounts;
};

} // namespace torvane
