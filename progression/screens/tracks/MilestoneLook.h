#pragma once
#include "backend/client/content/NewLeagueMilestonesContent.h"
#include "cards/screens/GiftLook.h"

namespace torvane {

// "12,000" and "30" with the pictures of their currencies; empty for nothing.
std::string AmountsOf(const NewProgressionConsumableContent& reward);
GiftLook LookOf(const NewMilestoneContent& milestone);
GiftLook LookOfLeague(LeagueType league);
// Above the last division.
GiftLook LookOfTop();
GiftLook LookOfDivision(const NewLeagueMilestonesContent& division);

} // namespace torvane
