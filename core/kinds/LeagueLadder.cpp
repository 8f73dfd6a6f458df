#include "core/kinds/LeagueLadder.h"

#include <algorithm>

namespace torvane {

LeagueLadder::Place LeagueLadder::PlaceOf(int32_t points) const {
    int32_t league = kLowestLeague;
    for (const std::vector<int32_t>& ends : m_ends) {
        const auto end = std::ranges::upper_bound(ends, points);
        if (end != ends.end()) return {league, static_cast<int32_t>(ends.end() - end)};
        --league;
    }
    return {kTopLeague, 1};
}

int32_t LeagueLadder::FloorOf(int32_t points) const {
    int32_t floor = 0;
    for (const std::vector<int32_t>& ends : m_ends) {
        if (!ends.empty() && ends.back() <= points) floor = ends.back();
    }
    return floor;
}

} // namespace torvane
