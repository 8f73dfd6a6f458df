/*
 * Sorts by rank and then by time, the smaller first. The sort is stable, so full ties keep their
 * order.
 */
#include "social/rules/RankOrder.h"

#include "engine/base/ParseNumber.h"

#include <algorithm>

namespace torvane {

void SortByRank(std::vector<RankEntry>& entries) {
    std::ranges::stable_sort(entries, {}, [](const RankEntry& entry) {
        // An unreadable time comes last within its rank.
        constexpr int64_t kNever = std::numeric_limits<int64_t>::max();
        return std::pair(entry.rank, ParseNumber<int64_t>(entry.Stat("TotalTime")).value_or(kNever));
    });
}

} // namespace torvane
