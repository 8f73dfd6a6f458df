#pragma once
#include "backend/client/records/RankEntry.h"

namespace torvane {

// The better place first; of equal ones the shorter time, "TotalTime".
void SortByRank(std::vector<RankEntry>& entries);

} // namespace torvane
