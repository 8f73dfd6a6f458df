#pragma once
#include "engine/base/Members.h"

#include <algorithm>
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

// On top of those, by league from the top one down.
struct BonusCups {
    std::vector<int32_t> loseCups;
    std::vector<int32_t> winCups;
    MEMBERS(loseCups, winCups)
};

// What a won race of the category brings, or a lost one costs, which is below 0. Leagues count from 1, the top one.
inline int32_t CupsFor(const PayToPlayParameters& race, const BonusCups& bonus, int32_t category, int32_t league,
                       bool isWon) {
    const std::vector<int32_t>& byLeague = isWon ? bonus.winCups : bonus.loseCups;
    const auto place = std::clamp<int64_t>(league - 1, 0, std::ssize(byLeague) - 1);
    return (isWon ? race.winCups : race.loseCups).at(static_cast<size_t>(category)) +
           byLeague.at(static_cast<size_t>(place));
}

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
