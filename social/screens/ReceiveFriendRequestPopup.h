#pragma once
#include "social/rules/FriendPopups.h"
#include "social/screens/TeamQuestion.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// A team asks the player. Whoever is declined can't ask again, and the popup says so.
class ReceiveFriendRequestPopup : public PopupFor<ReceiveFriendRequest> {
public:
    void Show(const ReceiveFriendRequest& request) override;

    Ref<Button> declineButton;
    DERIVED_MEMBERS(PopupInfo, declineButton)
};

} // namespace torvane
