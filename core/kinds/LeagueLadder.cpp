/*
 * Finds the place of league points by walking the ends of the divisions from the lowest league up.
 * An end belongs to what follows it, so points equal to it have already moved on.
 */
#include "core/kinds/LeagueLadder.h"

#include <algorithm>

namespace torvane {

LeagueLadder::Place LeagueLadder::PlaceOf(int32_t points) const {
    int32_t league = kLowestLeague;
    for (const std::vector<int32_t>& ends : m_ends) {
        const auto end = std::ranges::upper_bound(ends, points);
        // Counts the ends still ahead: with 400, 500 and 600, 450 points have two ahead and are in
        // division 2.
        if (end != ends.end()) return {league, static_cast<int32_t>(ends.end() - end)};
        --league;
    }
    return {kTopLeague, 1};
}

LeagueLadder::Step LeagueLadder::StepOf(int32_t points) const {
    // Nobody is shown the way from there into the top league.
    constexpr int32_t kLastClimb = 2;
    Step step;
    for (const std::vector<int32_t>& ends : m_ends) {
        for (const int32_t end : ends) {
            step.end = end;
            if (end > points) {
                const Place place = PlaceOf(points);
                // An end equal to the begin marks a step that leads nowhere.
                if (place.league == kLastClimb && place.division == 1) step.end = step.begin;
                return step;
            }
            step.begin = end;
        }
    }
    return step;
}

int32_t LeagueLadder::FloorOf(int32_t points) const {
    int32_t floor = 0;
    for (const std::vector<int32_t>& ends : m_ends) {
        if (!ends.empty() && ends.back() <= points) floor = ends.back();
    }
    return floor;
}

} // namespace torvane
