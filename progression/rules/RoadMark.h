#pragma once
#include <vector>

namespace torvane {

// Something that stands on a milestone's piece of the road.
struct RoadMark {
    // Of the way to the milestone.
    float share = 0;
    float height = 0;
    // Of its lower edge, which `PlaceMarks` decides.
    float* place = nullptr;
};

float HeightOf(const std::vector<RoadMark>& marks);

// Each comes where its share is. Where two would lie over each other, the one with less stands behind the other; only
// what finds no room at all overlaps, at the lower end.
void PlaceMarks(std::vector<RoadMark> marks, float room);

} // namespace torvane
