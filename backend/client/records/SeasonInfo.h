/*
 * A plain record of a season's closing numbers, whose fields start at zero or empty and are
 * repeated in MEMBERS.
 */
#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>

namespace torvane {

// How a finished season ended.
struct SeasonInfoStruct {
    int32_t SeasonId = 0;
    int32_t LeaguePoints = 0;
    int32_t RacePoints = 0;
    int32_t Rank = 0;
    std::string Booster;
    int32_t PointsToStep = 0;
    MEMBERS(SeasonId, LeaguePoints, RacePoints, Rank, Booster, PointsToStep)
};

} // namespace torvane
