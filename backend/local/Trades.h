#pragma once
#include "backend/local/ServerContext.h"
#include "backend/local/StoredPlayer.h"

namespace torvane {

// What friends do when a day begins: they answer the player's wish, take a spare blueprint off him, and wish for one.
void TradeOvernight(ServerContext& context, StoredPlayer& player);

} // namespace torvane
