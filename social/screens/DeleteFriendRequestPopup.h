#pragma once
#include "social/rules/FriendPopups.h"
#include "social/screens/TeamQuestion.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// He parts with a friend.
class DeleteFriendRequestPopup : public PopupFor<DeleteFriendRequest> {
public:
    void Show(const DeleteFriendRequest& request) override;

    DERIVED_MEMBERS(PopupInfo)
};

} // namespace torvane
