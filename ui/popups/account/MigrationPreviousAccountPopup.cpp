/*
 * Puts the present team beside the one that belongs to the outside account, and acts on the
 * player's choice. The present team is shown at once from the local record, the other after two
 * requests. Keeping the present team leads back to where he came from; taking the other changes
 * the account and restarts the game.
 */
#include "ui/popups/account/MigrationPreviousAccountPopup.h"

#include "backend/client/AccountsClient.h"
#include "backend/client/MSCallHelper.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"
#include "ui/common/popups/PopupController.h"
#include "ui/popups/account/AccountNotices.h"
#include "ui/popups/account/ExternalSignIn.h"

namespace torvane {

COMPONENT(MigrationPreviousAccountPopup)

void MigrationPreviousAccountPopup::Show(const TeamChoice& choice) {
    // Kept because the tasks read it after Show has returned, and because the lost connection
    // notice needs it to open this popup again.
    m_choice = choice;
    const User& user = System<UserService>().User;
    // The present team is being played, so its last visit is now.
    currentAccount->SetAccountDetails(user.username, user.Level, user.selectedFlag, World::Current().clock.UtcNow());
    currentAccount->selectAccount->SetListener(*this, [this] { SelectCurrentAccount(); });
    previousAccount->selectAccount->SetListener(*this, [this] { Forget(SelectPreviousAccount()); });
    previousAccount->ShowLoading();
    if (!choice.previousPlayer.empty()) Forget(ShowPreviousAccount());
}

Task<> MigrationPreviousAccountPopup::ShowPreviousAccount() {
    const auto team = co_await MSCallHelper::SecureRequest(
        PlayerDataMicroserviceClient::FindSmallPlayerData(m_choice.previousPlayer));
    const auto lastPlayed = co_await MSCallHelper::SecureRequest(AccountsClient::FindLastSeen(m_choice.previousPlayer));
    if (!Exists() || !IsActive()) co_return;
    // Only the team is indispensable; a missing date doesn't stop the tile from being shown.
    if (!team) co_return OpenInPlaceOf(*this, LostInternetConnexion{m_choice});
    // The outer optional is empty when the request failed, the inner one when there is no date.
    // Both end up as no date.
    previousAccount->SetAccountDetails(team->Name, team->Level, team->SelectedFlag, lastPlayed.value_or(std::nullopt));
}

void MigrationPreviousAccountPopup::SelectCurrentAccount() {
    m_choice.origin ? OpenInPlaceOf(*this, *m_choice.origin) : System<PopupController>().ExitPopup();
}

Task<> MigrationPreviousAccountPopup::SelectPreviousAccount() {
    currentAccount->ShowLoading();
    previousAccount->ShowLoading();
    const bool hasChanged = co_await System<BackendAuthenticationService>().ChangeToExternalAccount(m_choice.category);
    // Comes before the check on the popup: the device has changed accounts by now, so the restart
    // is due even if the popup is gone.
    if (hasChanged) co_return RestartWithNamedTeam();
    if (Exists() && IsActive()) OpenInPlaceOf(*this, LostInternetConnexion{m_choice});
}

} // namespace torvane
