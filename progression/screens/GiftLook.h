#pragma once
#include "backend/client/content/NewLeagueMilestonesContent.h"
#include "engine/scene/Picture.h"

#include <memory>

namespace torvane {

// How something that a milestone brings is shown.
struct GiftLook {
    std::shared_ptr<const Picture> picture;
    // What kind of thing it is, and its name.
    std::string kind;
    std::string name;
};

// "12,000" and "30" with the pictures of their currencies; empty for nothing.
std::string AmountsOf(const NewProgressionConsumableContent& reward);
GiftLook LookOf(const NewMilestoneContent& milestone);
GiftLook LookOfLeague(LeagueType league);
// Above the last division.
GiftLook LookOfTop();
GiftLook LookOfDivision(const NewLeagueMilestonesContent& division);

} // namespace torvane
