/*
 * Asks whether to part with a friend. TeamQuestion shows the team and the text, and the confirm
 * button's answer passes the team's id to FriendsService; showing the popup removes nobody.
 */
#include "social/screens/DeleteFriendRequestPopup.h"

#include "engine/scene/ComponentClass.h"
#include "player/social/FriendsService.h"

namespace torvane {

COMPONENT(DeleteFriendRequestPopup, "TeamQuestion")

void DeleteFriendRequestPopup::Show(const DeleteFriendRequest& request) {
    TeamQuestion& question = *Object().Get<TeamQuestion>();
    question.Ask(request.team, "FriendRequestPopup.Delete.Text");
    question.SetAnswer(*confirmButton, [](std::string id) { return System<FriendsService>().Remove(std::move(id)); });
}

} // namespace torvane
