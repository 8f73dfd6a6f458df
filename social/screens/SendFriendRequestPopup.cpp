/*
 * Puts a friend request into the shared question: the team and text go to Ask, and the confirm
 * button passes the team's id to the friends service, whose result decides whether the popup
 * closes.
 */
#include "social/screens/SendFriendRequestPopup.h"

#include "engine/scene/ComponentClass.h"
#include "player/social/FriendsService.h"

namespace torvane {

COMPONENT(SendFriendRequestPopup, "TeamQuestion")

void SendFriendRequestPopup::Show(const SendFriendRequest& request) {
    TeamQuestion& question = *Object().Get<TeamQuestion>();
    question.Ask(request.team, "FriendRequestPopup.Send.Text");
    question.SetAnswer(*confirmButton, [](std::string id) { return System<FriendsService>().Ask(std::move(id)); });
}

} // namespace torvane
