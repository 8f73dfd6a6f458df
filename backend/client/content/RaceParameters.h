#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <vector>

namespace torvane {

// What a race costs and brings, by car category.
struct PayToPlayParameters {
    std::vector<int32_t> entryFee;
    std::vector<int32_t> reward;
    std::vector<int32_t> loseCups;
    std::vector<int32_t> winCups;
    std::vector<int32_t> pointsLimit;
    MEMBERS(entryFee, reward, loseCups, winCups, pointsLimit)
};

// On top of those, by league from the lowest up.
struct BonusCups {
    std::vector<int32_t> loseCups;
    std::vector<int32_t> winCups;
    MEMBERS(loseCups, winCups)
};

// The constant "payToPlayParameters" is a list with one of these.
struct RaceParameters {
    PayToPlayParameters dataSprint;
    PayToPlayParameters dataEndurance;
    BonusCups dataBonusLeaguePoints;
    MEMBERS(dataSprint, dataEndurance, dataBonusLeaguePoints)
};

// The constant "EndRaceRewards": the points of each place, from the first on.
struct EndRaceRewards {
    std::vector<int32_t> RacePointsSprint;
    std::vector<int32_t> RacePointsEndurance;
    MEMBERS(RacePointsSprint, RacePointsEndurance)
};

} // namespace torvane
