#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// What a finished ranked race tells the backend.
struct RaceReport {
    int32_t lastGRCategoryPlayed = 0;
    int32_t playerPos1 = 0;
    int32_t playerPos2 = 0;
    int32_t sponsorMultiplier = 0;
    int32_t objectiveIncome = 0;
    int32_t leaguePointsDiff = 0;
    int32_t raceType = 0;
    int32_t rivalPos1 = 0;
    int32_t rivalPos2 = 0;
    int32_t bestLapBonusPoint = 0;
    int32_t lastGRCategoryAvailable = 0;
    std::vector<int32_t> userLpPerCat;
    MEMBERS(lastGRCategoryPlayed, playerPos1, playerPos2, sponsorMultiplier, objectiveIncome, leaguePointsDiff,
            raceType, rivalPos1, rivalPos2, bestLapBonusPoint, lastGRCategoryAvailable, userLpPerCat)
};

// A ranked race that the player has been paid for, but whose cups and experience the backend hasn't told yet. It stays
// in his record until then, and is asked about by the same id each time.
struct OpenRaceStruct {
    std::string RequestId;
    bool IsWon = false;
    // The player was shown cups for it.
    bool GivesCups = true;
    RaceReport Report;
    MEMBERS(RequestId, IsWon, GivesCups, Report)
};

} // namespace torvane
