/*
 * Spreads marks along a stretch of road: one pass from the lower end pushes overlapping marks up,
 * and one back from the upper end pushes them down into `room`.
 */
#include "progression/rules/RoadMark.h"

#include <algorithm>
#include <ranges>

namespace torvane {

float HeightOf(const std::vector<RoadMark>& marks) {
    float height = 0;
    for (const RoadMark& mark : marks) height += mark.height;
    return height;
}

void PlaceMarks(std::vector<RoadMark> marks, float room) {
    std::ranges::stable_sort(marks, {}, &RoadMark::share);
    float taken = 0;
    for (const RoadMark& mark : marks) {
        *mark.place = std::max(taken, mark.share * (room - mark.height));
        taken = *mark.place + mark.height;
    }
    float free = room;
    // With room 100 and heights of 20, shares 0.9, 0.95 and 1 leave the first pass at 72, 92 and
    // 112, and this one at 40, 60 and 80.
    for (const RoadMark& mark : marks | std::views::reverse) {
        *mark.place = std::max(0.0f, std::min(*mark.place, free - mark.height));
        free = *mark.place;
    }
}

} // namespace torvane
