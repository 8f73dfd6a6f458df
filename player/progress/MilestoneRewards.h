#pragma once
#include "backend/client/content/NewLeagueMilestonesContent.h"
#include "backend/client/content/NewLevelMilestonesContent.h"
#include "cards/items/DatabaseService.h"

namespace torvane {

// Works out what a milestone unlocks and what it pays from what its document lists.
void GenerateRewards(NewLevelMilestonesContent& milestone, const DatabaseService& catalogue);
void GenerateRewards(NewLeagueMilestonesContent& milestone, const DatabaseService& catalogue);

} // namespace torvane
