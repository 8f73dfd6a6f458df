#pragma once
#include "backend/client/records/Inventory.h"
#include "backend/client/records/PlayerPerf.h"
#include "backend/client/records/PublicData.h"
#include "backend/client/records/SmallPlayerDataStruct.h"
#include "backend/local/ServerContext.h"
#include "backend/local/StoredPlayer.h"

namespace torvane {

// What others see of a player.
PublicData MakePublicData(const ServerContent& content, const StoredPlayer& player,
                          const std::vector<ItemStruct>& items, const PlayerPerf& perf);
PublicData MakePublicData(const ServerContent& content, const SmallPlayerDataStruct& team);
SmallPlayerDataStruct MakeSmallData(const ServerContent& content, const StoredPlayer& player,
                                    const Inventory& inventory, const PlayerPerf& perf);

// Of the signed-in player or of one of the league's teams; anybody else is unknown.
PublicData GetPublicData(ServerContext& context, std::string playerId);
SmallPlayerDataStruct GetSmallData(ServerContext& context, std::string playerId);

} // namespace torvane
