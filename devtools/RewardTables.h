#pragma once
#include "cards/items/LeagueRewardMap.h"
#include "engine/base/Random.h"

namespace torvane {

// A table of what each place earns in each league, for trying out: a place further back earns less.
std::vector<LeagueRewardMap> MakeRewardTable(Random& random);
// Writes one beside the screenshots, and reads it back. How many leagues it has.
void WriteRewardTable();
size_t ReadRewardTable();

} // namespace torvane
