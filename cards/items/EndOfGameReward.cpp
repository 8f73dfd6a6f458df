/*
 * Totals the results of a player's cars, then groups the cards they won. The sums are made once,
 * at construction, and don't follow later changes to the lists.
 */
#include "cards/items/EndOfGameReward.h"

#include "engine/base/FindIn.h"

namespace torvane {

EndOfGameReward::EndOfGameReward(std::vector<EndPosition> endPositions) : EndPositions(std::move(endPositions)) {
    for (const EndPosition& end : EndPositions) {
        Items.insert(Items.end(), end.Rewards.begin(), end.Rewards.end());
        TotalCash += end.CashReward;
        TotalXP += end.XPReward;
        TotalPoints += end.Points;
        TotalTime += end.Time;
    }
}

std::vector<std::pair<std::shared_ptr<Item>, int32_t>> EndOfGameReward::GetSortedItems() {
    std::ranges::stable_sort(Items, {}, &Item::Rarity);
    std::vector<std::pair<std::shared_ptr<Item>, int32_t>> counts;
    for (const auto& item : Items) {
        // Cards are matched by id, so two separate copies of one card give a single entry with 2,
        // which holds the first copy.
        auto* known = FindWhere(counts, [&](const auto& entry) { return entry.first->Id() == item->Id(); });
        if (!known) {
            counts.emplace_back(item, 1);
        } else {
            ++known->second;
        }
    }
    return counts;
}

} // namespace torvane
