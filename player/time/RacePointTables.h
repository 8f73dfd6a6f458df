#pragma once
#include <cstdint>
#include <vector>

namespace torvane {

// What the places of a race bring, the first one's first.
const std::vector<int32_t>& PointsByPlace(bool isSprint);
// For a team whose cars are first and second.
int32_t MostRacePoints(bool isSprint);

} // namespace torvane
