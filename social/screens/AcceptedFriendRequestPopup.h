#pragma once
#include "social/rules/FriendPopups.h"
#include "social/screens/TeamQuestion.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// A team has said yes to him.
class AcceptedFriendRequestPopup : public PopupFor<AcceptedFriendRequest> {
public:
    void Show(const AcceptedFriendRequest& request) override;

    DERIVED_MEMBERS(PopupInfo)
};

} // namespace torvane
