#include "player/record/User.h"

namespace torvane {

float User::RankedWinRate() const {
    if (TotalRankedRacesCompeted == 0) return 0;
    return static_cast<float>(TotalRankedRacesWon) / static_cast<float>(TotalRankedRacesCompeted);
}

} // namespace torvane
