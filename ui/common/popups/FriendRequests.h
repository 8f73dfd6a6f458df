#pragma once
#include "backend/client/records/Friend.h"

namespace torvane {

// Popups about friends, as other screens open them. Of the team they need id, name, flag and whether it is in the club.

// A blueprint that a friend has to spare.
struct BuyTradeBlueprint {
    static constexpr const char* kLayout = "BuyTradeBlueprintPopup";
    int32_t car = -1;
    std::string friendId;
};
// The player asks a team.
struct SendFriendRequest {
    static constexpr const char* kLayout = "SendFriendRequestPopup";
    Friend team;
};
// A team asks the player.
struct ReceiveFriendRequest {
    static constexpr const char* kLayout = "ReceiveFriendRequestPopup";
    Friend team;
};
// He parts with a friend.
struct DeleteFriendRequest {
    static constexpr const char* kLayout = "DeleteFriendRequestPopup";
    Friend team;
};
// A team has said yes to him.
struct AcceptedFriendRequest {
    static constexpr const char* kLayout = "AcceptedFriendRequestPopup";
    Friend team;
};

} // namespace torvane
