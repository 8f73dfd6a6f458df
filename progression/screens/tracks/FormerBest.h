#pragma once
#include "engine/ui/Image.h"
#include "progression/rules/RoadMark.h"
#include "progression/rules/TrackRow.h"

namespace torvane {

// Shows on the road of the leagues how far the player has ever come, and where last season has ended for him.
class FormerBest : public Component {
public:
    // Adds last season's end to what stands there.
    void Show(const TrackRow& row, std::vector<RoadMark>& marks);

    Ref<Image> best;
    Ref<Rectangle> lastSeason;
    MEMBERS(best, lastSeason)
};

} // namespace torvane
