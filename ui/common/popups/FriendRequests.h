#pragma once
#include <cstdint>
#include <string>

namespace torvane {

// Popups about friends, as other screens open them.

// A blueprint that a friend has to spare.
struct BuyTradeBlueprint {
    static constexpr const char* kLayout = "BuyTradeBlueprintPopup";
    int32_t car = -1;
    std::string friendId;
};
// The player asks a team.
struct SendFriendRequest {
    static constexpr const char* kLayout = "SendFriendRequestPopup";
    std::string teamId;
};
// A team asks the player.
struct ReceiveFriendRequest {
    static constexpr const char* kLayout = "ReceiveFriendRequestPopup";
    std::string teamId;
};
// He parts with a friend.
struct DeleteFriendRequest {
    static constexpr const char* kLayout = "DeleteFriendRequestPopup";
    std::string teamId;
};
// A team has said yes to him.
struct AcceptedFriendRequest {
    static constexpr const char* kLayout = "AcceptedFriendRequestPopup";
    std::string teamId;
};

} // namespace torvane
