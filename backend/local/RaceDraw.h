#pragma once
#include "backend/local/ServerContext.h"

namespace torvane {

// What a race against others earned: league points won or lost, experience, and every third win in a row a draft of
// cards. Money is paid on the device.
JsonValue Draw(ServerContext& context, int lastGRCategoryPlayed, int playerPos1, int playerPos2, int sponsorMultiplier,
               int objectiveIncome, int leaguePointsDiff, int raceType, int rivalPos1, int rivalPos2,
               int bestLapBonusPoint, int lastGRCategoryAvailable, std::vector<int> userLpPerCat);

} // namespace torvane
