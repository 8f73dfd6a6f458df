#pragma once
#include "backend/client/content/NewLeagueMilestonesContent.h"
#include "backend/client/content/NewLevelMilestonesContent.h"
#include "cards/items/DatabaseService.h"
#include "player/record/UserService.h"

namespace torvane {

// Works out what a milestone unlocks and what it pays from what its document lists.
void GenerateRewards(NewLevelMilestonesContent& milestone, const DatabaseService& catalogue);
void GenerateRewards(NewLeagueMilestonesContent& milestone, const DatabaseService& catalogue);

// From now on the player has collected it.
void RecordClaim(UserService& player, NewMilestoneContent& milestone);

} // namespace torvane
