#include "race/model/RacePoints.h"

#include "player/time/ActivitiesService.h"
#include "race/model/RaceModel.h"

namespace torvane {

int ComputeRacePoints(int positionIndex) {
    const ActivitiesService& activities = System<ActivitiesService>();
    const bool isSprint = System<RaceModel>().Circuit().IsSprint();
    const auto& points = isSprint ? activities.RacePointsPerPositionSprint : activities.RacePointsPerPositionEndurance;
    // The place behind the last one of the list still gets the last one's.
    if (positionIndex < 0 || positionIndex > std::ssize(points) || points.empty()) return 0;
    return points[std::min(static_cast<size_t>(positionIndex), points.size() - 1)];
}

} // namespace torvane
