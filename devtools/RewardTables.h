#pragma once
#include "cards/items/LeagueRewardMap.h"
#include "engine/base/Random.h"

namespace torvane {

// A table of what each place earns in each league, for trying out: a place further back earns less.
std::vector<LeagueRewardMap> MakeRewardTable(Random& random);
// Beside the screenshots.
void WriteRewardTable();
// Gives the game's rewards that table, or the built-in one where none was written.
void ReadRewardTable();

} // namespace torvane
