/*
 * Takes a sign-in from the player's tap to a restart with the right team. SignInWith first makes
 * sure that the present team is kept, then links the outside account or lets the player choose
 * between two teams; RetrieveTeam signs the device in and changes to the team it finds. The popup
 * may close during a wait, so it is checked again before the next step that depends on it.
 */
#include "ui/popups/account/ExternalSignIn.h"

#include "backend/client/BackendContentService.h"
#include "core/boot/IdleManager.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Failure.h"
#include "player/account/AccountPopups.h"
#include "player/account/FirstRunHandOver.h"
#include "ui/popups/account/AccountNotices.h"
#include "ui/popups/account/MigrationPreviousAccountPopup.h"

namespace torvane {
namespace {

using Who = OutsideAccountOwner::Who;

// Who has closed the popup meanwhile, or begun afresh, is told nothing.
void LeaveFor(const Ref<PopupInfo>& popup, const PopupRequest& next) {
    if (popup && popup->IsActive()) OpenInPlaceOf(*popup, next);
}

// Nothing is tied to a team that isn't kept yet.
Task<FirstRunHandOver::Outcome> KeepTeam() {
    // Outside offline mode the team counts as saved, and no hand-over runs.
    if (!System<BackendContentService>().OfflineMode) co_return FirstRunHandOver::Outcome::Saved;
    co_return co_await System<FirstRunHandOver>().Run();
}

} // namespace

void RestartWithNamedTeam() {
    // Has to be cleared before the restart, or the name would still count as missing afterwards.
    System<Settings>().SetInt(SignIn::kWaitsForName, 0);
    System<IdleManager>().RestartApp();
}

Task<bool> SignInWithDevice() {
    BackendAuthenticationService& accounts = System<BackendAuthenticationService>();
    try {
        co_await accounts.Init();
        // The state is read only after Init; a device that is signed in already isn't signed in
        // again.
        if (accounts.CurrentState() == AuthenticationState::LoggedOut) co_await accounts.DeviceAuthentication();
        co_return true;
    } catch (...) {
        LogFailure("The device's sign-in", std::current_exception());
        co_return false;
    }
}

// Popup and request are taken by value, because the task goes on after its caller has returned.
Task<> SignInWith(AuthenticationState category, Ref<PopupInfo> popup, PopupRequest again) {
    BackendAuthenticationService& accounts = System<BackendAuthenticationService>();
    const auto kept = co_await KeepTeam();
    if (kept == FirstRunHandOver::Outcome::HasOlderTeam) co_return RestartWithNamedTeam();
    if (kept == FirstRunHandOver::Outcome::NoAnswer) co_return LeaveFor(popup, LostInternetConnexion{again});
    const auto owner = co_await accounts.RetrieveExternalAccount(category);
    // Whoever closed the popup during the lookup gets no account linked.
    if (!popup || !popup->IsActive()) co_return;
    if (!owner) co_return LeaveFor(popup, ThirdPartyAuth{"Failed", again});
    if (owner->who == Who::Another) co_return LeaveFor(popup, TeamChoice{category, owner->playerId, again});
    const UserService& player = System<UserService>();
    // Noted before the linking, so that a record exchanged during that wait can be told from this
    // one.
    const int record = player.RecordNumber();
    // Only an account that belongs to nobody is linked. With Who::Me the link exists, and the code
    // goes straight on to the restart.
    if (owner->who == Who::Nobody && !co_await accounts.LinkExternalAccount(category)) {
        co_return LeaveFor(popup, LostInternetConnexion{again});
    }
    // He has begun afresh meanwhile, and nothing there asks him for a name.
    if (record != player.RecordNumber() && System<Settings>().GetInt(SignIn::kWaitsForName) == 0) co_return;
    RestartWithNamedTeam();
}

Task<> RetrieveTeam(AuthenticationState category, Ref<PopupInfo> popup, PopupRequest again) {
    BackendAuthenticationService& accounts = System<BackendAuthenticationService>();
    if (!co_await SignInWithDevice()) co_return LeaveFor(popup, LostInternetConnexion{again});
    const auto owner = co_await accounts.RetrieveExternalAccount(category);
    if (!popup || !popup->IsActive()) co_return;
    if (!owner) co_return LeaveFor(popup, ThirdPartyAuth{"Failed", again});
    if (owner->who == Who::Nobody) co_return LeaveFor(popup, ThirdPartyAuth{});
    // Empty means no answer, false no team, true a team to restart with.
    std::optional<bool> hasTeam;
    if (owner->who == Who::Me) {
        // The device has that account already; only its settings have forgotten it.
        hasTeam = co_await System<FirstRunHandOver>().ReturnToOlderTeam();
        // An empty value isn't equal to false, so a missing answer passes this line and ends at
        // the lost connection below.
        if (hasTeam == false) co_return LeaveFor(popup, ThirdPartyAuth{});
    } else {
        hasTeam = co_await accounts.ChangeToExternalAccount(category);
    }
    hasTeam.value_or(false) ? RestartWithNamedTeam() : LeaveFor(popup, LostInternetConnexion{again});
}

} // namespace torvane
