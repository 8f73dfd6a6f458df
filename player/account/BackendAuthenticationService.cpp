/*
 * Signs the device in to the backend and ties, changes, unties or deletes its account. A login
 * elsewhere leaves a token with its service, AccountOf wraps that token, and the backend gets it
 * in a request that is repeated when the connection is lost. Linking and changing open no login
 * themselves, so RetrieveExternalAccount has to come before them. The list of links in
 * `m_accounts` decides which sign-in is the favourite. Whatever takes the device off its old
 * account also drops the saves that still wait.
 */
#include "player/account/BackendAuthenticationService.h"

#include "backend/client/BackendContentService.h"
#include "backend/client/MSCallHelper.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "engine/base/EnumNames.h"
#include "engine/device/DeviceInfo.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Failure.h"
#include "player/saving/PlayerSaver.h"

namespace torvane {
namespace {

constexpr const char* kOutsideId = "ThirdPartyAuthID";

// None for the device's own sign-in.
OutsideSignIn* ServiceOf(AuthenticationState category) {
    if (category == AuthenticationState::SocialNetwork) return &System<SocialNetwork>();
    if (category == AuthenticationState::StoreGames) return &System<GamesAccount>();
    return nullptr;
}

// The token is read at the moment of the call, so this belongs after the login. A category without
// a service gives an empty token and the kind SocialNetwork.
OutsideAccount AccountOf(AuthenticationState category) {
    const OutsideSignIn* service = ServiceOf(category);
    return {category == AuthenticationState::StoreGames ? OutsideAccount::Kind::StoreGames
                                                        : OutsideAccount::Kind::SocialNetwork,
            service ? service->Token() : std::string()};
}

// Tries again what a lost connection has cost. False when it was given up.
Task<bool> Complete(std::string operation, std::function<Task<>()> start) {
    // The operation has no result of its own, while Repeat shows by an empty optional that it was
    // given up. The made-up true tells the two apart.
    const auto tryOnce = [start = std::move(start)](const std::string&) -> Task<bool> {
        co_await start();
        co_return true;
    };
    co_return (co_await System<MSCallHelper>().Repeat<bool>(std::move(operation), tryOnce, false)).has_value();
}

} // namespace

Task<> BackendAuthenticationService::Init() { return System<BackendClient>().Initialize(); }

Task<> BackendAuthenticationService::DeviceAuthentication() {
    co_await System<BackendClient>().SignInWithDevice(System<DeviceInfo>().deviceId);
    // Reached only when the sign-in hasn't thrown; after a failure the earlier state stays.
    m_state = AuthenticationState::Device;
    co_await LoadOutsideAccounts();
}

Task<> BackendAuthenticationService::LoadOutsideAccounts() {
    using Kinds = std::vector<OutsideAccount::Kind>;
    const auto accounts = co_await System<MSCallHelper>().Repeat<Kinds>(
        "GetOutsideAccounts", [](const std::string&) { return System<BackendClient>().GetOutsideAccounts(); }, false);
    // Without an answer the last one still holds.
    if (accounts) m_accounts = *accounts;
    // Called for its side effect: it brings the record's flag in line with the list just loaded.
    GetFavoriteAuthentication();
}

Task<bool> BackendAuthenticationService::OpenExternalLogin(AuthenticationState category) {
    OutsideSignIn* service = ServiceOf(category);
    if (!service) {
        Log::Error(Format("[BackendAuthenticationService] Nobody logs in with {0}", EnumName(category)));
        System<IdleManager>().EnableNextReset();
        co_return false;
    }
    // The player leaves the game for it, and may take his time.
    System<IdleManager>().DisableNextReset();
    // A login that is still open is ended, so the player goes through it anew and the token
    // belongs to the account he picks now.
    if (service->IsLoggedIn()) service->LogOut();
    const OutsideSignIn::Result result = co_await service->LogIn();
    if (result.status == OutsideSignIn::Result::Status::Failed) {
        Log::Error(Format("[BackendAuthenticationService] {0}: {1}", EnumName(category), result.error));
    }
    // The service's own state decides, not the status. A cancelled login ends here just as a
    // failed one does, only without an error in the log.
    if (!service->IsLoggedIn()) co_return false;
    System<Settings>().SetString(kOutsideId, service->UserId());
    co_return true;
}

Task<std::optional<OutsideAccountOwner>> BackendAuthenticationService::RetrieveExternalAccount(
    AuthenticationState category) {
    if (!co_await OpenExternalLogin(category)) co_return std::nullopt;
    // The account is captured once, after the login, so each repetition asks about the same token.
    co_return co_await System<MSCallHelper>().Repeat<OutsideAccountOwner>(
        "FindOwner",
        [account = AccountOf(category)](const std::string&) { return System<BackendClient>().FindOwner(account); },
        true);
}

Task<bool> BackendAuthenticationService::LinkExternalAccount(AuthenticationState category) {
    const bool isLinked = co_await Complete("AddOutsideAccount", [account = AccountOf(category)] {
        return System<BackendClient>().AddOutsideAccount(account);
    });
    // Asked for even when the request was given up, so that the list follows what the backend
    // holds and not what this device believes.
    co_await LoadOutsideAccounts();
    co_return isLinked;
}

Task<bool> BackendAuthenticationService::ChangeToExternalAccount(AuthenticationState category) {
    BackendClient& backend = System<BackendClient>();
    PlayerSaver& saver = System<PlayerSaver>();
    try {
        // The old team's last save has to arrive while the device is still signed in as the old
        // player. If it fails, nothing has been changed yet and the player keeps his team.
        co_await saver.Finish();
    } catch (...) {
        LogFailure("The old team's last save", std::current_exception());
        co_return false;
    }
    // From here to the end no new save may start, since the account can change during any of the
    // waits.
    const SaveHold hold = m_player.PreventSaves();
    // Kept for comparison, because a sign-in may succeed though its answer is lost. If the id was
    // 7 and is 9 afterwards, the change has happened, whatever Complete returned.
    const int64_t oldPlayer = backend.PlayerId();
    co_await Complete("SignInWithOutsideAccount",
                      [&backend, account = AccountOf(category)] { return backend.SignInWithOutsideAccount(account); });
    // Whatever became of the answers: this says where the device is.
    if (backend.PlayerId() == oldPlayer) co_return false;
    // Saves that still wait hold the old team and mustn't reach the new account.
    saver.CancelSavingProcess();
    System<Settings>().SetInt("OnboardingDone", 1);
    System<Settings>().Save();
    co_return true;
}

Task<std::string> BackendAuthenticationService::ExternalAccountLogOut() {
    // Fixed before the removal, since the list loaded at the end can make another account the
    // favourite.
    const AuthenticationState favourite = GetFavoriteAuthentication();
    // Without a link the favourite has no service and the login returns false. Past this line
    // ServiceOf can't give null, which the log-out below depends on.
    if (!co_await OpenExternalLogin(favourite)) {
        co_return "[BackendAuthenticationService] Error on External Login";
    }
    const bool isRemoved = co_await Complete("RemoveOutsideAccount", [account = AccountOf(favourite)] {
        return System<BackendClient>().RemoveOutsideAccount(account);
    });
    // The log-out and the new list follow even when the removal has failed; only the returned text
    // tells the difference.
    ServiceOf(favourite)->LogOut();
    co_await LoadOutsideAccounts();
    co_return isRemoved ? "" : "Error on BackendAuthenticationService";
}

Task<bool> BackendAuthenticationService::DeleteAccount() {
    // Keeps a save from starting while the account is being deleted.
    const SaveHold hold = m_player.PreventSaves();
    if (!m_accounts.empty()) {
        // The account goes with its links; this one also logs the player out elsewhere.
        const std::string problem = co_await ExternalAccountLogOut();
        // A link that couldn't be untied doesn't stop the deletion; it's only logged.
        if (!problem.empty()) Log::Error("Error in logout : " + problem);
    }
    co_await MSCallHelper::SecureRequest(PlayerDataMicroserviceClient::DeleteAccount(), true);
    // A lost answer doesn't bring him back.
    if (System<BackendClient>().PlayerId() != 0) co_return false;
    // The client's id is 0 by now, which counts as proof that the account is gone. What still
    // waits to be saved has no owner left.
    System<PlayerSaver>().CancelSavingProcess();
    co_return true;
}

Task<> BackendAuthenticationService::ResetBackendPlayer() {
    // Awaited first: if it throws, the state and the links stay as they were.
    co_await System<BackendClient>().ForgetDevice();
    System<PlayerSaver>().CancelSavingProcess();
    m_state = AuthenticationState::LoggedOut;
    m_accounts.clear();
}

// Also writes to the player's record whether he has any link. In offline mode it returns before
// that and leaves the flag alone.
AuthenticationState BackendAuthenticationService::GetFavoriteAuthentication() {
    if (System<BackendContentService>().OfflineMode) return AuthenticationState::LoggedOut;
    m_player.User.hYAuthentified = !m_accounts.empty();
    if (m_accounts.empty()) return AuthenticationState::Device;
    // With links of both kinds the social network wins.
    const bool isSocial = HasSocialNetwork();
    return isSocial ? AuthenticationState::SocialNetwork : AuthenticationState::StoreGames;
}

std::string BackendAuthenticationService::GetUserId() const {
    if (System<BackendContentService>().OfflineMode) return "...";
    return std::to_string(System<BackendClient>().PlayerId());
}

std::string BackendAuthenticationService::ThirdPartyAuthID() const { return System<Settings>().GetString(kOutsideId); }

void BackendAuthenticationService::SyncExternalNameAndPhoto(AuthenticationState category) {
    const OutsideSignIn* service = ServiceOf(category);
    // Does nothing for the device's own sign-in or without an open login.
    if (service && service->IsLoggedIn()) m_player.ChangeUsername(service->DisplayName());
}

} // namespace torvane
