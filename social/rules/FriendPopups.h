#pragma once
#include "backend/client/records/Friend.h"

#include <functional>

namespace torvane {

// Popups about friends, as other screens open them. Of the team they need id, name, flag and whether it is in the club.

// A blueprint that a friend has to spare.
struct BuyTradeBlueprint {
    static constexpr const char* kLayout = "BuyTradeBlueprintPopup";
    int32_t car = -1;
};
// What the player wishes for: he asks for that car, asks for it in place of another one, or takes his wish back.
struct TradeStoreWish {
    static constexpr const char* kLayout = "TradeStorePopup";
    int32_t car = -1;
    // He has said yes.
    std::function<void()> confirmed;
};
// A friend gets the spare that he wishes for, and the player a blueprint of that car.
struct TradeRequest {
    static constexpr const char* kLayout = "TradeRequestPopup";
    std::string friendId;
    int32_t chosenCar = -1;
    std::function<void()> confirmed;
};
// Why a trade hasn't come about, by the end of its text's key.
struct TradeError {
    static constexpr const char* kLayout = "TradeErrorPopup";
    std::string code;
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
