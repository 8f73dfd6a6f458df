#pragma once
#include "social/rules/FriendPopups.h"
#include "social/screens/TeamQuestion.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// The player asks a team to be his friend.
class SendFriendRequestPopup : public PopupFor<SendFriendRequest> {
public:
    void Show(const SendFriendRequest& request) override;

    DERIVED_MEMBERS(PopupInfo)
};

} // namespace torvane
