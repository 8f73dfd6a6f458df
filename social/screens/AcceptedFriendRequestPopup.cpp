#include "social/screens/AcceptedFriendRequestPopup.h"

#include "engine/scene/ComponentClass.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(AcceptedFriendRequestPopup, "TeamQuestion")

void AcceptedFriendRequestPopup::Show(const AcceptedFriendRequest& request) {
    Object().Get<TeamQuestion>()->Ask(request.team, "FriendRequestPopup.Accepted.Text");
    confirmButton->SetListener(*this, [] { System<PopupController>().ClosePopup(); });
}

} // namespace torvane
