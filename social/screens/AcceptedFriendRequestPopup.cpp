/*
 * Tells the player that a team has accepted his request. It strikes the answer from the stored
 * ones, shows the team with its text, plays a sound and lets the button close the popup.
 */
#include "social/screens/AcceptedFriendRequestPopup.h"

#include "core/audio/SoundManager.h"
#include "engine/scene/ComponentClass.h"
#include "social/rules/FriendAnswers.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(AcceptedFriendRequestPopup, "TeamQuestion")

void AcceptedFriendRequestPopup::Show(const AcceptedFriendRequest& request) {
    // Noted on showing, so it doesn't depend on the button.
    System<FriendAnswers>().NoteRead(request.team.PlayerID);
    Object().Get<TeamQuestion>()->Ask(request.team, "FriendRequestPopup.Accepted.Text");
    System<SoundManager>().PlaySound("FriendSaysYes", 0.3f);
    confirmButton->SetListener(*this, [] { System<PopupController>().ClosePopup(); });
}

} // namespace torvane
