/*
 * Reads the points tables held by ActivitiesService afresh on each call, so nothing here goes
 * stale.
 */
#include "player/time/RacePointTables.h"

#include "player/time/ActivitiesService.h"

#include <numeric>

namespace torvane {

const std::vector<int32_t>& PointsByPlace(bool isSprint) {
    const ActivitiesService& tables = System<ActivitiesService>();
    return isSprint ? tables.RacePointsPerPositionSprint : tables.RacePointsPerPositionEndurance;
}

int32_t MostRacePoints(bool isSprint) {
    const std::vector<int32_t>& points = PointsByPlace(isSprint);
    // Stops at the table's size: {10, 8, 6} gives 18, {10} gives 10, an empty table 0.
    return std::accumulate(points.begin(), points.begin() + std::min<ptrdiff_t>(2, std::ssize(points)), 0);
}

} // namespace torvane
