#pragma once
#include "backend/client/records/SeasonInfo.h"

namespace torvane {

// What the player's document keeps of the months' seasons.
struct SeasonMemory {
    // The one that ran at the last load.
    int32_t Season = 0;
    int32_t TotalRacePoints = 0;
    std::optional<int32_t> LastRacepassPurchaseSeason;
    // A season's end that the player hasn't seen yet.
    bool NewSeason = false;
    SeasonInfoStruct PrevSeasonInfo;
    MEMBERS(Season, TotalRacePoints, LastRacepassPurchaseSeason, NewSeason, PrevSeasonInfo)
};

} // namespace torvane
