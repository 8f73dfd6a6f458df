#pragma once
#include "backend/local/ServerContext.h"

namespace torvane {

// For the game's makers, who don't want to begin at the beginning: one of the other teams takes the place of the
// caller's. Only the team that the remote configuration names may be copied, and only while it allows that.
std::string CopyAccount(ServerContext& context, std::string sourceID, std::string destinationID);

} // namespace torvane
