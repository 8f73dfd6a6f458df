#pragma once
#include "backend/client/records/Inventory.h"
#include "backend/client/records/PlayerPerf.h"
#include "backend/client/records/PreLoadUserResponse.h"
#include "backend/client/records/TimedEvents.h"
#include "backend/client/records/UserTradeItems.h"
#include "backend/local/ServerContext.h"

namespace torvane {

// The player's own documents. None of these functions reaches those of anybody else, whatever id it is given.

// The record with what the day and the season have changed since the last call; a new player's while there is none.
PreLoadUserResponse PreLoadUser(ServerContext& context, std::string platform, std::string deviceID,
                                std::string authType, std::string authToken);
Inventory FindInventory(ServerContext& context, std::string playerId);
TimedEvents FindTimedEvents(ServerContext& context, std::string userID);

// Saves take whole documents as JSON text and refuse any other kind. What the backend itself decides stays.
void SavePlayer(ServerContext& context, std::string json);
void SaveInventory(ServerContext& context, std::string json);
void SaveTradeItems(ServerContext& context, std::string json);
void SaveTimedEvents(ServerContext& context, std::string json);
// Several at once; an empty text leaves its document as it is.
void SaveAll(ServerContext& context, std::string player, std::string inventory, std::string tradeItems,
             std::string timedEvents);

// Takes a race's ratings into the player's.
void ComputePlayerPerf(ServerContext& context, float tireManagement, float overtaking, float driverPace);
PlayerPerf FindPerf(ServerContext& context, std::string collectionName, std::string name, std::string fieldName);
// True once nothing is left of the player.
bool ResetPlayer(ServerContext& context);

} // namespace torvane
