#pragma once
#include "backend/client/content/NewLeagueMilestonesContent.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

// A league above the player's: its cars wait as shadows.
class ClosedLeague : public Component {
public:
    // By its entry division.
    void Show(const NewLeagueMilestonesContent& entry);

    Ref<Image> badge;
    Ref<Label> title;
    Ref<Label> brings;
    // With which it opens.
    Ref<Label> points;
    std::vector<Ref<Image>> cars;
    MEMBERS(badge, title, brings, points, cars)
};

} // namespace torvane
