#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <vector>

namespace torvane {

// What the player's document keeps of those whom he doesn't want to hear.
struct FriendMemory {
    std::vector<int64_t> BlockList;
    bool BlockFriendRequest = false;
    MEMBERS(BlockList, BlockFriendRequest)
};

} // namespace torvane
