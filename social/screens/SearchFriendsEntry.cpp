#include "social/screens/SearchFriendsEntry.h"

#include "core/config/Configuration.h"
#include "engine/scene/ComponentClass.h"
#include "player/progress/LeagueUpService.h"
#include "player/social/FriendsService.h"
#include "ui/common/Pictures.h"
#include "ui/common/popups/FriendRequests.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(SearchFriendsEntry)

void SearchFriendsEntry::SetData(const Player& player) {
    m_team = {.Username = player.Name,
              .PlayerID = player.PlayerId,
              .HasPurchasedVipSubsciption = player.HasPurchasedVipSubscription,
              .SelectedFlag = player.SelectedFlag};
    avatar->picture = System<Configuration>().GetPlayerPicture(player.HasPurchasedVipSubscription);
    goldBorder->SetActive(player.HasPurchasedVipSubscription);
    flag->picture = FlagPicture(player.SelectedFlag);
    teamName->SetText(player.Name);
    level->SetKey("LevelProgression.Level", player.Level);
    league->picture = LeagueLogo(System<LeagueUpService>().LeagueFromPoints(player.LeaguePoints));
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
