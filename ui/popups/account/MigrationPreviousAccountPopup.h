#pragma once
#include "player/account/BackendAuthenticationService.h"
#include "ui/common/popups/PopupRequest.h"
#include "ui/popups/account/TeamTile.h"

namespace torvane {

// The account that the player has signed in with leads to another team than the one that he plays.
struct TeamChoice {
    static constexpr const char* kLayout = "MigrationPreviousAccountPopup";
    AuthenticationState category = AuthenticationState::StoreGames;
    std::string previousPlayer;
    // Where he comes from, and returns to when he stays with his team.
    std::optional<PopupRequest> origin;
};

// Shows both teams and asks which one the player wants. The other one stays with its account.
class MigrationPreviousAccountPopup : public PopupFor<TeamChoice> {
public:
    void Show(const TeamChoice& choice) override;

    Ref<TeamTile> currentAccount;
    Ref<TeamTile> previousAccount;
    DERIVED_MEMBERS(PopupInfo, currentAccount, previousAccount)

private:
    Task<> ShowPreviousAccount();
    void SelectCurrentAccount();
    Task<> SelectPreviousAccount();

    TeamChoice m_choice;
};

} // namespace torvane
