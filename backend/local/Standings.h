#pragma once
#include "backend/local/RivalLeague.h"
#include "backend/local/ServerContext.h"
#include "backend/local/StoredPlayer.h"

namespace torvane {

// The day of the player's last load, by which all teams have their points: midnight changes nothing on an open screen.
RivalLeague::Day LoadDay(const ServerContext& context);
// The last day of a season: its end is told as of then, whenever somebody asks.
RivalLeague::Day LastDayOf(int32_t season);

// All teams and the player himself by their league points, without their cards. Among equals he is first. Whoever has
// no record yet isn't among them.
std::vector<SmallPlayerDataStruct> StandingsOn(const ServerContext& context, RivalLeague::Day day,
                                               const StoredPlayer& player);
// His place there, from 1; 0 for none.
int32_t PlaceIn(const std::vector<SmallPlayerDataStruct>& standings, std::string_view playerId);

} // namespace torvane
