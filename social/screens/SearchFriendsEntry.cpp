/*
 * Shows a team found by search and offers to ask it for friendship. SetData fills the fixed parts
 * and keeps the team and its level; Refresh then derives everything that depends on friendship,
 * and can run again by itself when friends change. A tap only opens the request popup with the
 * kept team.
 */
#include "social/screens/SearchFriendsEntry.h"

#include "core/config/Configuration.h"
#include "engine/base/Texts.h"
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
    // Kept because Refresh rebuilds the whole level text, with or without the addition for an
    // asked team.
    m_level = team.Level;
    league->picture = LeagueLogo(System<LeagueUpService>().LeagueFromPoints(team.LeaguePoints));
    Refresh();
}

void SearchFriendsEntry::Refresh() {
    const FriendsService& friends = System<FriendsService>();
    const std::string& id = m_team.PlayerID;
    const bool isFriend = friends.IsFriend(id);
    // Friendship outranks an earlier request, so exactly one of the three states holds and just
    // one mark is shown.
    const bool isAsked = !isFriend && friends.HasAlreadyAskedFriend(id);
    const bool canBeAsked = !isFriend && !isAsked;
    const Configuration& look = System<Configuration>();
    // Friends and asked teams share the friend colours; only a team that can still be asked has
    // the base ones.
    background->color = canBeAsked ? look.baseLeaderboardColor : look.friendLeaderboardColor;
    background->rightColor = canBeAsked ? look.baseLeaderboardRankColor : look.friendLeaderboardRankColor;
    const Texts& texts = System<Texts>();
    const std::string asked = isAsked ? " · " + texts.Get("Friends.IsAsked") : "";
    level->SetText(texts.Get("LevelProgression.Level", m_level) + asked);
    askMark->SetActive(canBeAsked);
    askedMark->SetActive(isAsked);
    friendMark->SetActive(isFriend);
    button->isInteractable = canBeAsked;
}

void SearchFriendsEntry::AskTeam() { System<PopupController>().Open(SendFriendRequest{m_team}); }

} // namespace torvane
