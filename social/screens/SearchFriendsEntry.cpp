#include "social/screens/SearchFriendsEntry.h"

#include "core/config/Configuration.h"
#include "engine/scene/ComponentClass.h"
#include "player/progress/LeagueUpService.h"
#include "player/social/FriendsService.h"
#include "social/rules/FriendPopups.h"
#include "ui/common/Pictures.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(SearchFriendsEntry)

void SearchFriendsEntry::SetData(const FoundTeam& team) {
    m_team = {.Username = team.Name,
              .PlayerID = team.PlayerId,
              .HasPurchasedVipSubsciption = team.HasPurchasedVipSubscription,
              .SelectedFlag = team.SelectedFlag};
    avatar->picture = System<Configuration>().GetPlayerPicture(team.HasPurchasedVipSubscription);
    goldBorder->SetActive(team.HasPurchasedVipSubscription);
    flag->picture = FlagPicture(team.SelectedFlag);
    teamName->SetText(team.Name);
    level->SetKey("LevelProgression.Level", team.Level);
    league->picture = LeagueLogo(System<LeagueUpService>().LeagueFromPoints(team.LeaguePoints));
    Refresh();
}

void SearchFriendsEntry::Refresh() {
    const FriendsService& friends = System<FriendsService>();
    const std::string& id = m_team.PlayerID;
    const bool isAsked = friends.IsFriend(id) || friends.HasAlreadyAskedFriend(id);
    const Configuration& look = System<Configuration>();
    background->color = isAsked ? look.friendLeaderboardColor : look.baseLeaderboardColor;
    background->rightColor = isAsked ? look.friendLeaderboardRankColor : look.baseLeaderboardRankColor;
    askMark->SetActive(!isAsked);
    askedMark->SetActive(isAsked);
    button->isInteractable = !isAsked;
}

void SearchFriendsEntry::AskTeam() { System<PopupController>().Open(SendFriendRequest{m_team}); }

} // namespace torvane
