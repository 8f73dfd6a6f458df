/*
 * Turns changes among friends into popups for the home screen. Events and creation all lead to one
 * check, which takes the new acceptances and looks at the next open invite. An invite holds only
 * an id, so its team is fetched from the backend before the question is queued.
 */
#include "social/screens/FriendNews.h"

#include "backend/client/MSCallHelper.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "social/rules/FriendAnswers.h"
#include "social/rules/FriendPopups.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(FriendNews)

void FriendNews::OnCreated() {
    System<EventService>().AddListener(*this, &FriendNews::HearFriends);
    System<EventService>().AddListener(*this, &FriendNews::HearRanking);
    // What has come during a race.
    Check();
}

void FriendNews::Check() {
    const FriendsService& friends = System<FriendsService>();
    if (!friends.IsLoaded()) return;
    for (const Friend& team : System<FriendAnswers>().TakeNew()) Tell(AcceptedFriendRequest{team});
    const std::string invite = friends.NextInvite();
    if (!invite.empty() && invite != m_told) Forget(TellInvite(invite));
}

Task<> FriendNews::TellInvite(std::string playerId) {
    // Set before the wait, so that a check running meanwhile doesn't fetch the same invite again.
    m_told = playerId;
    const auto team = co_await MSCallHelper::SecureRequest(PlayerDataMicroserviceClient::GetFriendData(playerId));
    // The component may be gone after the wait, and its members with it.
    if (!Exists()) co_return;
    // Forgetting the failed invite lets a later check try it again.
    if (!team) co_return m_told.clear();
    // The same question may still wait from before a race.
    System<PopupController>().RemoveFromQueue(ReceiveFriendRequest::kLayout);
    Tell(ReceiveFriendRequest{*team});
}

void FriendNews::Tell(PopupRequest popup) {
    System<PopupController>().AddPopupForHome(std::move(popup));
    System<PopupController>().OpenPopupQueue();
}

} // namespace torvane
