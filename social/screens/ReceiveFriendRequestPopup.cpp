#include "social/screens/ReceiveFriendRequestPopup.h"

#include "engine/scene/ComponentClass.h"
#include "player/social/FriendsService.h"

namespace torvane {

COMPONENT(ReceiveFriendRequestPopup, "TeamQuestion")

void ReceiveFriendRequestPopup::Show(const ReceiveFriendRequest& request) {
    TeamQuestion& question = *Object().Get<TeamQuestion>();
    question.Ask(request.team, "FriendRequestPopup.Receive.Text");
    question.SetAnswer(*confirmButton, [](std::string id) { return System<FriendsService>().Accept(std::move(id)); });
    question.SetAnswer(*declineButton, [](std::string id) { return System<FriendsService>().Decline(std::move(id)); });
}

} // namespace torvane
