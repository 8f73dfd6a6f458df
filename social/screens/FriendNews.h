#pragma once
#include "engine/scene/Task.h"
#include "player/social/FriendsService.h"
#include "social/rules/SocialRequests.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// Tells the player at home who wants to be his friend, and who has said yes to him, also while the game was closed.
class FriendNews : public Component {
public:
    void OnCreated() override;

private:
    void HearFriends(const OnFriendsChanged&) { Check(); }
    void HearRanking(const OnLeaderboardWanted&) { Check(); }
    void Check();
    Task<> TellInvite(std::string playerId);
    void Tell(PopupRequest popup);

    // Whose invite was told last; the next one comes after his answer.
    std::string m_told;
};

} // namespace torvane
