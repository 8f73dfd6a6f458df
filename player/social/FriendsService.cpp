#include "player/social/FriendsService.h"

#include "backend/client/MSCallHelper.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "engine/base/Log.h"

namespace torvane {

Task<> FriendsService::UpdateFriends() {
    FriendsList = co_await MSCallHelper::RequestOrEmpty(PlayerDataMicroserviceClient::GetFriendsData());
    Log::Information(Format("[UserService] Updating friends, new count : {0}", FriendsList.size()));
}

} // namespace torvane
