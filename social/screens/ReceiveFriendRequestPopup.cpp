/*
 * Puts a team's friend request to the player through the TeamQuestion on the same object, and ties
 * the two buttons to accepting and declining in FriendsService. A request from someone who is
 * already a friend closes the popup instead.
 */
#include "social/screens/ReceiveFriendRequestPopup.h"

#include "engine/scene/ComponentClass.h"
#include "player/social/FriendsService.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(ReceiveFriendRequestPopup, "TeamQuestion")

void ReceiveFriendRequestPopup::Show(const ReceiveFriendRequest& request) {
    // They may have become friends while this waited for its turn.
    if (System<FriendsService>().IsFriend(request.team.PlayerID)) return System<PopupController>().ClosePopup();
    TeamQuestion& question = *Object().Get<TeamQuestion>();
    question.Ask(request.team, "FriendRequestPopup.Receive.Text");
    // The handler gets the team's id and returns the service's result to the question.
    question.SetAnswer(*confirmButton, [](std::string id) { return System<FriendsService>().Accept(std::move(id)); });
    question.SetAnswer(*declineButton, [](std::string id) { return System<FriendsService>().Decline(std::move(id)); });
}

} // namespace torvane
