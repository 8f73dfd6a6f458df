#pragma once
#include "backend/local/ServerContext.h"

namespace torvane {

// The ids of the player's friends, the newest last.
std::vector<std::string> LoadFriends(ServerContext& context);
// Lets other teams do what is due: say yes to the player, and ask him themselves. True when something has changed.
bool RenewFriendships(ServerContext& context);

} // namespace torvane
