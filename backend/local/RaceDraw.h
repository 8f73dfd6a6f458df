#pragma once
#include "backend/local/ServerContext.h"
#include "backend/local/StoredPlayer.h"

namespace torvane {

inline constexpr const char* kSettledRaces = "settledRaces";

// What a race against others earned: league points won or lost, experience, and every third win in a row a draft of
// cards. Money is paid on the device. The player's last race has the same result however often it is asked for.
JsonValue Draw(ServerContext& context, int lastGRCategoryPlayed, int playerPos1, int playerPos2, int sponsorMultiplier,
               int objectiveIncome, int leaguePointsDiff, int raceType, int rivalPos1, int rivalPos2,
               int bestLapBonusPoint, int lastGRCategoryAvailable, std::vector<int> userLpPerCat);
// A device that hasn't heard the result of its open race saves as if there were none: what the race has changed stays.
void KeepRaceResult(const ServerContext& context, const StoredPlayer& stored, StoredPlayer& saved);

} // namespace torvane
