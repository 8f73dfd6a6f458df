#pragma once
#include "engine/base/Members.h"

#include <string>
#include <vector>

namespace torvane {

// By player ids: who asks to be a friend, and whom the player has asked. Both wait for an answer.
struct FriendInvites {
    std::vector<std::string> received;
    std::vector<std::string> sent;
    MEMBERS(received, sent)
    bool operator==(const FriendInvites&) const = default;
};

} // namespace torvane
