#pragma once
#include "engine/ui/Image.h"
#include "progression/rules/TrackRow.h"

namespace torvane {

// Shows on the road of the leagues how far the player has ever come, and where last season has ended for him.
class FormerBest : public Component {
public:
    void Show(const TrackRow& row);

    Ref<Image> best;
    Ref<Rectangle> lastSeason;
    MEMBERS(best, lastSeason)
};

} // namespace torvane
