#pragma once
#include "backend/client/ServerCall.h"
#include "backend/client/records/FriendInvites.h"

namespace torvane {

// Who is whose friend. PlayerDataMicroserviceClient::GetFriendsData tells more of each. Calls go through MSCallHelper.
struct FriendsClient {
    static constexpr const char* kService = "Friends";

    static auto GetInvites() { return MakeCall<FriendInvites>(kService, "GetInvites", false); }
    static auto SendInvite(const std::string& playerId) {
        return MakeCall<bool>(kService, "SendInvite", false, playerId);
    }
    // Fails when that player hasn't asked.
    static auto AcceptInvite(const std::string& playerId) {
        return MakeCall<bool>(kService, "AcceptInvite", false, playerId);
    }
    // He never asks again, unless the player asks him.
    static auto DeclineInvite(const std::string& playerId) {
        return MakeCall<bool>(kService, "DeclineInvite", false, playerId);
    }
    static auto RemoveFriend(const std::string& playerId) {
        return MakeCall<bool>(kService, "RemoveFriend", false, playerId);
    }
};

} // namespace torvane
