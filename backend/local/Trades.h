#pragma once
#include "backend/client/records/Player.h"
#include "backend/local/ServerContext.h"

namespace torvane {

// What friends do when a day begins: they answer the player's wish, take a spare blueprint off him, and wish for one.
void TradeOvernight(ServerContext& context, Player& player);

} // namespace torvane
