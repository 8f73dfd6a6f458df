#pragma once
#include "backend/client/records/Friend.h"
#include "engine/scene/Task.h"

#include <vector>

namespace torvane {

// The player's friends, as the backend last told them.
class FriendsService {
public:
    // None are left when the answer can't be had.
    Task<> UpdateFriends();

    std::vector<Friend> FriendsList;
};

} // namespace torvane
