#include "race/model/RacePoints.h"

#include "player/time/RacePointTables.h"
#include "race/model/RaceModel.h"

namespace torvane {

int ComputeRacePoints(int positionIndex) {
    const std::vector<int32_t>& points = PointsByPlace(System<RaceModel>().Circuit().IsSprint());
    // The place behind the last one of the list still gets the last one's.
    if (positionIndex < 0 || positionIndex > std::ssize(points) || points.empty()) return 0;
    return points[std::min(static_cast<size_t>(positionIndex), points.size() - 1)];
}

} // namespace torvane
